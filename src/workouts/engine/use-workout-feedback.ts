import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state';
import { speech } from '@/platform/speech';
import { createCueDriver } from './cue-driver';
import { createWorkoutFeedback, DEFAULT_RATE, type FeedbackStatus } from './workout-feedback';

/**
 * Narration of the current step's `text`, and a sound when a step is done. Both are off until they
 * are switched on, and silent unless `active`.
 */
export function useWorkoutFeedback(active: boolean, text: string) {
  const [narration, setNarration] = useState(false);
  const [sounds, setSounds] = useState(false);
  const [rate, setRate] = useState(DEFAULT_RATE);
  const [status, setStatus] = useState<FeedbackStatus>('idle');
  const [cueError, setCueError] = useState(false);
  const [feedback] = useState(() =>
    createWorkoutFeedback(speech, createCueDriver(), setStatus, () => setCueError(true)),
  );

  useEffect(() => {
    const stopListening = appState.subscribe((state) => {
      if (state !== 'active') feedback.setActive(false);
    });
    return () => {
      stopListening();
      feedback.dispose();
    };
  }, [feedback]);

  useEffect(() => {
    feedback.setActive(active && appState.current() !== 'background');
    if (active && narration) void feedback.narrate(text, rate);
  }, [feedback, active, narration, text, rate]);

  return {
    narration,
    sounds,
    rate,
    setRate,
    status,
    cueError,
    toggleNarration() {
      feedback.configure({ narration: !narration, sounds });
      setNarration(!narration);
    },
    toggleSounds() {
      feedback.configure({ narration, sounds: !sounds });
      setSounds(!sounds);
      setCueError(false);
      // A sample of the sound; silent when the sounds were just turned off.
      void feedback.playCue();
    },
    /** Not used by a screen yet. */
    stop: () => feedback.setActive(false),
    repeat: () => void feedback.narrate(text, rate),
    playCue: () => void feedback.playCue(),
  };
}

export type WorkoutFeedback = ReturnType<typeof useWorkoutFeedback>;

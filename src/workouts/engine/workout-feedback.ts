import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import type { SpeechDriver } from '@/platform/speech/types';
import type { CueDriver } from './cue-driver';
import { selectHebrewVoice } from './hebrew-voice';

/** "unavailable" means that the phone has no Hebrew voice. */
export type FeedbackStatus = 'idle' | 'loading' | 'speaking' | 'error' | 'unavailable';

export const DEFAULT_RATE = 0.9;

/** Plays narration and cue sounds, also at the same time. Both are off at first. */
export function createWorkoutFeedback(
  speech: SpeechDriver,
  cue: CueDriver,
  onStatus: (status: FeedbackStatus) => void,
  onCueError: () => void,
) {
  let isActive = false;
  let isDisposed = false;
  let switches = { narration: false, sounds: false };
  const narrations = createLatestTask();
  /** Resolves when the previous narration has stopped; the next one waits for it. */
  let stopped: Promise<void> = Promise.resolve();

  function stopNarration() {
    narrations.cancel();
    stopped = stopped.then(() => speech.stop()).catch(logFailure('stopping the narration'));
    if (!isDisposed) onStatus('idle');
  }

  function cancel() {
    cue.stop();
    stopNarration();
  }

  return {
    cancel,
    setActive(active: boolean) {
      isActive = active && !isDisposed;
      if (!isActive) cancel();
    },
    configure(next: { narration: boolean; sounds: boolean }) {
      const before = switches;
      switches = next;
      if (before.narration && !next.narration) cancel();
      else if (before.sounds && !next.sounds) cue.stop();
    },
    async narrate(text: string, rate = DEFAULT_RATE): Promise<void> {
      if (!isActive || !switches.narration || !text.trim()) return;
      // Not the cue: the step that it confirms has just given way to this one.
      stopNarration();
      const signal = narrations.start();
      const report = (status: FeedbackStatus) => {
        if (!signal.aborted) onStatus(status);
      };
      report('loading');
      try {
        await stopped;
        if (signal.aborted) return;
        const voice = selectHebrewVoice(await speech.voices());
        if (signal.aborted) return;
        if (!voice) return report('unavailable');
        speech.speak(text, {
          voice,
          rate,
          pitch: 1,
          onStart: () => report('speaking'),
          onDone: () => report('idle'),
          onError: () => report('error'),
        });
      } catch {
        report('error');
      }
    },
    async playCue(): Promise<void> {
      if (!isActive || !switches.sounds) return;
      try {
        await cue.play();
      } catch {
        if (isActive && switches.sounds) onCueError();
      }
    },
    dispose() {
      isDisposed = true;
      isActive = false;
      cancel();
      cue.dispose();
    },
  };
}

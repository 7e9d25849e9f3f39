import { createRuns } from '@/platform/runs';
import type { Speech } from '@/platform/speech/types';
import type { CuePlayer } from './cue-player';
import { selectHebrewVoice } from './hebrew-voice';

/** "unavailable" is a phone without a Hebrew voice. */
export type FeedbackStatus = 'idle' | 'loading' | 'speaking' | 'error' | 'unavailable';

export const DEFAULT_RATE = 0.9;

/** How long the sound of a finished step lasts. */
const CUE_MS = 1000;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Orders what is read aloud and what sounds while a workout runs. Both are off at first. */
export function createWorkoutFeedback(
  speech: Speech,
  cue: CuePlayer,
  onStatus: (status: FeedbackStatus) => void,
  onCueError: () => void,
) {
  let isActive = false;
  let isDisposed = false;
  let switches = { narration: false, sounds: false };
  const runs = createRuns();
  /** Until everything is cancelled. */
  let run = runs.begin();
  /** A reading waits until the one before it has really ended. */
  let stopped: Promise<void> = Promise.resolve();
  /** And until the sound before it has been heard. */
  let sounded: Promise<void> = Promise.resolve();

  function cancelSpeech() {
    run = runs.begin();
    stopped = stopped.then(() => speech.stop()).catch(() => undefined);
    if (!isDisposed) onStatus('idle');
  }

  function cancel() {
    cancelSpeech();
    cue.stop();
    sounded = Promise.resolve();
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
      cancelSpeech();
      const signal = run;
      const report = (status: FeedbackStatus) => {
        if (!signal.aborted) onStatus(status);
      };
      report('loading');
      try {
        await Promise.all([stopped, sounded]);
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
      const playing = cue.play();
      sounded = playing.then(() => wait(CUE_MS)).catch(() => undefined);
      try {
        await playing;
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

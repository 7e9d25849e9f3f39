import { createLatestTask } from '@/platform/latest-task';
import type { Speech } from '@/platform/speech/types';
import type { CuePlayer } from './cue-player';
import { selectHebrewVoice } from './hebrew-voice';

/** "unavailable" is a phone without a Hebrew voice. */
export type FeedbackStatus = 'idle' | 'loading' | 'speaking' | 'error' | 'unavailable';

export const DEFAULT_RATE = 0.9;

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
  const runs = createLatestTask();
  /** Until everything is cancelled. */
  let run = runs.start();
  /** A reading waits until the one before it has really ended. */
  let stopped: Promise<void> = Promise.resolve();

  function cancel() {
    run = runs.start();
    cue.stop();
    stopped = stopped.then(() => speech.stop()).catch(() => undefined);
    if (!isDisposed) onStatus('idle');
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
      cancel();
      const signal = run;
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
      const signal = run;
      try {
        await cue.play();
      } catch {
        if (!signal.aborted && switches.sounds) onCueError();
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

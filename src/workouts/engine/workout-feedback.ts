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
  /** Rises with every silence: whatever was begun before has nothing to say any more. */
  let generation = 0;
  /** A reading waits until the one before it has really ended. */
  let silence: Promise<void> = Promise.resolve();

  function cancel() {
    generation += 1;
    cue.stop();
    silence = silence.then(() => speech.stop()).catch(() => undefined);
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
      const mine = generation;
      const tell = (status: FeedbackStatus) => {
        if (mine === generation) onStatus(status);
      };
      tell('loading');
      try {
        await silence;
        if (mine !== generation) return;
        const voice = selectHebrewVoice(await speech.voices());
        if (mine !== generation) return;
        if (!voice) return tell('unavailable');
        speech.speak(text, {
          voice,
          rate,
          pitch: 1,
          onStart: () => tell('speaking'),
          onDone: () => tell('idle'),
          onError: () => tell('error'),
        });
      } catch {
        tell('error');
      }
    },
    async playCue(): Promise<void> {
      if (!isActive || !switches.sounds) return;
      const mine = generation;
      try {
        await cue.play();
      } catch {
        if (mine === generation && switches.sounds) onCueError();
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

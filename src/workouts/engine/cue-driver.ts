import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { player } from '@/platform/player';
import type { Player } from '@/platform/player/types';
import workoutCue from '../../../assets/audio/workout-cue.wav';

const CUE = { volume: 0.35, isCue: true };

/** Plays the short sound that marks a completed step. */
export type CueDriver = {
  /** Plays from the start. Rejects if the sound can't be played; the next call tries again. */
  play(): Promise<void>;
  stop(): void;
  /** Releases the sound; later calls of `play` do nothing. */
  dispose(): void;
};

export function createCueDriver(): CueDriver {
  let opening: Promise<Player> | null = null;
  const plays = createLatestTask();
  let isDisposed = false;

  const open = () => {
    opening ??= player.open(workoutCue, CUE).catch((error) => {
      opening = null;
      throw error;
    });
    return opening;
  };
  /** Also cancels a play that is still waiting for the sound to open. */
  const silence = (stop: (sound: Player) => void) => {
    plays.cancel();
    opening?.then(stop).catch(logFailure('stopping the workout cue'));
  };

  return {
    async play() {
      if (isDisposed) return;
      const signal = plays.start();
      const sound = await open();
      if (signal.aborted) return;
      await sound.seekTo(0);
      if (!signal.aborted) await sound.play();
    },
    stop: () => silence((sound) => sound.pause()),
    dispose() {
      isDisposed = true;
      silence((sound) => sound.release());
    },
  };
}

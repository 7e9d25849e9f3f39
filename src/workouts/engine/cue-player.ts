import { createLatestTask } from '@/platform/latest-task';
import { player } from '@/platform/player';
import type { Player } from '@/platform/player/types';
import workoutCue from '../../../assets/audio/workout-cue.mp3';

const CUE = { volume: 0.35, isCue: true };

/** The short sound for a step that is done. */
export type CuePlayer = {
  /** From its start. Fails when it cannot be heard; the next time tries anew. */
  play(): Promise<void>;
  stop(): void;
  /** Silences it for good. */
  dispose(): void;
};

export function createCuePlayer(): CuePlayer {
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
  /** A play that still waits does not begin any more. */
  const end = (change: (sound: Player) => void) => {
    plays.cancel();
    opening?.then(change).catch(() => undefined);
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
    stop: () => end((sound) => sound.pause()),
    dispose() {
      isDisposed = true;
      end((sound) => sound.release());
    },
  };
}

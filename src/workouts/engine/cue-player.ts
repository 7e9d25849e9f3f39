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
  /** Whoever plays or stops overtakes a play that still waits. */
  let turn = 0;
  let isDisposed = false;

  const open = () => {
    opening ??= player.open(workoutCue, CUE).catch((error) => {
      opening = null;
      throw error;
    });
    return opening;
  };
  const tell = (what: (sound: Player) => void) => {
    turn += 1;
    opening?.then(what).catch(() => undefined);
  };

  return {
    async play() {
      if (isDisposed) return;
      turn += 1;
      const mine = turn;
      const sound = await open();
      if (mine !== turn) return;
      await sound.seekTo(0);
      if (mine === turn) await sound.play();
    },
    stop: () => tell((sound) => sound.pause()),
    dispose() {
      isDisposed = true;
      tell((sound) => sound.release());
    },
  };
}

import { createLatestTask } from '@/platform/latest-task';

/** An open sound. */
type Playback = { stop(): unknown };

export type SoundState = {
  /** The name of what plays or is being opened. */
  playing: string | null;
  /** The name of the latest sound that could not be played, until another one plays. */
  failed: string | null;
};

export const SILENCE: SoundState = { playing: null, failed: null };

/** Plays one sound at a time: starting another one stops it. */
export function createSoundPlayer(show: (state: SoundState) => void) {
  const requests = createLatestTask();
  let requested: { name: string; playback?: Playback } | null = null;
  let state = SILENCE;
  const update = (patch: Partial<SoundState>) => {
    state = { ...state, ...patch };
    show(state);
  };

  async function stop(): Promise<void> {
    const stopped = requested;
    requests.cancel();
    requested = null;
    if (stopped) update({ playing: null });
    await stopped?.playback?.stop();
  }

  return {
    stop,

    /** Plays a sound, or stops it if it plays already. `open` calls `onEnd` when it ends by itself. */
    async toggle(
      name: string,
      open: (onEnd: () => void) => Promise<Playback | null>,
    ): Promise<void> {
      const isStopped = requested?.name === name;
      const stopping = stop();
      if (isStopped) return stopping;
      const signal = requests.start();
      requested = { name };
      update({ playing: name });
      const onEnd = () => {
        if (signal.aborted) return;
        requests.cancel();
        requested = null;
        update({ playing: null });
      };
      await stopping;
      const playback = await open(onEnd).catch(() => null);
      if (signal.aborted) {
        await playback?.stop();
        return;
      }
      requested = playback && { name, playback };
      update(playback ? { failed: null } : { playing: null, failed: name });
    },
  };
}

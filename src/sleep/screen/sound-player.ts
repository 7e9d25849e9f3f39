import { createLatestTask } from '@/platform/latest-task';

/** An open sound. */
type Playback = { stop(): unknown };

export type SoundState = {
  /** The name of what plays now. */
  playing: string | null;
  /** The name of the latest sound, if it could not be played. */
  failed: string | null;
};

export const SILENCE: SoundState = { playing: null, failed: null };

/** Plays one sound at a time: starting another one stops it. */
export function createSoundPlayer(show: (state: SoundState) => void) {
  const requests = createLatestTask();
  let requested: { name: string; playback?: Playback } | null = null;

  async function stop(): Promise<void> {
    const stopped = requested;
    requests.cancel();
    requested = null;
    if (stopped) show(SILENCE);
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
      const onEnd = () => {
        if (signal.aborted) return;
        requests.cancel();
        requested = null;
        show(SILENCE);
      };
      await stopping;
      const playback = await open(onEnd).catch(() => null);
      if (signal.aborted) {
        await playback?.stop();
        return;
      }
      requested = playback && { name, playback };
      show(playback ? { playing: name, failed: null } : { playing: null, failed: name });
    },
  };
}

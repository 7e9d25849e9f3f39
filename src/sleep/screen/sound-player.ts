import { createLatestTask } from '@/platform/latest-task';

/** Something that plays until it is told to stop. */
type Playback = { stop(): unknown };

export type SoundState = {
  /** The name of what plays now. */
  playing: string | null;
  /** The name of what could not be played, if that was the latest. */
  failed: string | null;
};

export const SILENCE: SoundState = { playing: null, failed: null };

/** Plays one thing at a time: whatever is asked for silences what was asked for before. */
export function createSoundPlayer(show: (heard: SoundState) => void) {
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

    /** Plays it, or stops it when it plays already. `open` calls `onEnd` when it ends by itself. */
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

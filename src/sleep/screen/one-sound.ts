/** Something that plays until it is told to stop. */
type Playback = { stop(): unknown };

export type Heard = {
  /** The name of what plays now. */
  playing: string | null;
  /** The name of what could not be played, if that was the latest. */
  failed: string | null;
};

export const SILENCE: Heard = { playing: null, failed: null };

/** Plays one thing at a time: whatever is asked for silences what was asked for before. */
export function createOneSound(show: (heard: Heard) => void) {
  let wanted: { name: string; playback?: Playback } | null = null;

  async function stop(): Promise<void> {
    const stopped = wanted;
    wanted = null;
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
      const isStopped = wanted?.name === name;
      const stopping = stop();
      if (isStopped) return stopping;
      const request: NonNullable<typeof wanted> = { name };
      wanted = request;
      const end = () => {
        if (wanted !== request) return;
        wanted = null;
        show(SILENCE);
      };
      await stopping;
      const playback = await open(end).catch(() => null);
      if (wanted !== request) {
        await playback?.stop();
        return;
      }
      if (playback) request.playback = playback;
      else wanted = null;
      show(playback ? { playing: name, failed: null } : { playing: null, failed: name });
    },
  };
}

import { logFailure } from '@/platform/log-failure';
import { player } from '@/platform/player';

type NightPlayback = {
  /** Further calls do nothing. */
  stop(): void;
};

const SHORTEST_SECONDS = 1;

/** Null if playback fails. `onEnd` is called once, at the end of the file or when stopped. */
export async function playNightAudio(
  address: string,
  {
    offsetSeconds = 0,
    longestSeconds,
    onEnd,
  }: { offsetSeconds?: number; longestSeconds?: number; onEnd?: () => void } = {},
): Promise<NightPlayback | null> {
  const sound = await player.open(address).catch(logFailure('opening a night recording'));
  if (!sound) return null;
  let isOver = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = () => {
    if (isOver) return;
    isOver = true;
    clearTimeout(timer);
    sound.release();
    onEnd?.();
  };
  try {
    if (offsetSeconds > 0) await sound.seekTo(offsetSeconds);
    sound.onEnd(stop);
    await sound.play();
  } catch (error) {
    logFailure('playing a night recording')(error);
    sound.release();
    return null;
  }
  if (longestSeconds !== undefined) {
    timer = setTimeout(stop, Math.max(SHORTEST_SECONDS, longestSeconds) * 1000);
  }
  return { stop };
}

import { player } from '@/platform/player';

type NightPlayback = {
  /** Nothing happens the second time. */
  stop(): void;
};

const SHORTEST_SECONDS = 1;

/** Null when it cannot be heard. `onEnd` is called once, however it ends. */
export async function playNightAudio(
  address: string,
  {
    offsetSeconds = 0,
    longestSeconds,
    onEnd,
  }: { offsetSeconds?: number; longestSeconds?: number; onEnd?: () => void } = {},
): Promise<NightPlayback | null> {
  const sound = await player.open(address).catch(() => null);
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
  } catch {
    sound.release();
    return null;
  }
  if (longestSeconds !== undefined) {
    timer = setTimeout(stop, Math.max(SHORTEST_SECONDS, longestSeconds) * 1000);
  }
  return { stop };
}

import type { SoundFrame } from '@/sleep/sound/night-audio';

/** As often as a recorder tells how loud it is, in ms. */
const READING_MS = 100;

/** The readings of a recording from one second to another; the loudness follows the time in ms. */
export function readings(
  from: number,
  to: number,
  loudnessAt: (t: number) => number,
): SoundFrame[] {
  return Array.from({ length: Math.round(((to - from) * 1000) / READING_MS) }, (_, index) => {
    const t = from * 1000 + index * READING_MS;
    return { t, db: loudnessAt(t) };
  });
}

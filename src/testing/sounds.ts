import type { SoundFrame } from '@/sleep/sound/night-audio';

/** The interval of a recorder's loudness readings, in ms. */
const READING_MS = 100;

/** Loudness readings between two seconds of a recording. `loudnessAt` takes milliseconds. */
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

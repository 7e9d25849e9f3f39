/*
 * Picks from a night's sounds the few worth showing, and places its snores on a timeline. Both
 * selections compare sounds within a stretch of time, keep the better one, and return the caller's
 * own objects in order of start.
 */
import { MINUTE_MS } from '@/platform/time-units';
import type { NightSoundRow } from '@/store/tables/sleep';
import { LONGEST_RECORDING_MS } from '../analysis/metered-recording';
import { soundScore } from '../sound-score';

export const MAX_HIGHLIGHTS = 8;
const APART_MS = 90_000;
const SLOT_MS = 5 * MINUTE_MS;

type Sound = Pick<NightSoundRow, 'kind' | 'startAt' | 'durationSeconds' | 'confidence'>;

const startOf = ({ startAt }: Pick<Sound, 'startAt'>) => Date.parse(startAt);

const byStart = (a: Pick<Sound, 'startAt'>, b: Pick<Sound, 'startAt'>) => startOf(a) - startOf(b);

/**
 * Length adds at most half a point: 60 seconds or more give 0.5, 30 give 0.25, and a negative
 * length counts as 0.
 */
const scoreOf = (sound: Sound) =>
  soundScore(sound) + Math.min(60, Math.max(0, sound.durationSeconds)) / 120;

/** The sounds with the highest scores, at least 90 seconds apart, sorted by time. */
export function selectNightHighlights<Heard extends Sound>(
  sounds: readonly Heard[],
  limit = MAX_HIGHLIGHTS,
): Heard[] {
  const chosen: Heard[] = [];
  const best = sounds
    .filter((sound) => !Number.isNaN(startOf(sound)))
    .sort((a, b) => scoreOf(b) - scoreOf(a));
  for (const sound of best) {
    if (chosen.length >= limit) break;
    // Just the chosen sounds block others. With starts at 0, 60 and 120 seconds, a best one at 60
    // stands alone, but a best one at 0 leaves room for 120.
    const isClose = chosen.some((other) => Math.abs(startOf(other) - startOf(sound)) < APART_MS);
    if (!isClose) chosen.push(sound);
  }
  return chosen.sort(byStart);
}

type SnoreMark<Heard> = {
  sound: Heard;
  /** Position on the timeline, from 0 to 100. */
  percent: number;
};

/** The snore with the highest confidence of every five minutes. `from` and `to` are ISO instants. */
export function snoreTimelineMarks<Heard extends Pick<Sound, 'kind' | 'startAt' | 'confidence'>>(
  sounds: readonly Heard[],
  from: string,
  to: string,
): SnoreMark<Heard>[] {
  const start = Date.parse(from);
  const length = Date.parse(to) - start;
  // Written as a negation so that an invalid instant, whose length is NaN, is refused too.
  if (!(length > 0 && length <= LONGEST_RECORDING_MS)) return [];
  const surest = new Map<number, Heard>();
  for (const sound of sounds) {
    const offset = startOf(sound) - start;
    if (sound.kind !== 'snore' || !(offset >= 0 && offset <= length)) continue;
    const slot = Math.floor(offset / SLOT_MS);
    const found = surest.get(slot);
    // On equal confidence the sound that came first in the input stays.
    if (!found || sound.confidence > found.confidence) surest.set(slot, sound);
  }
  return [...surest.values()]
    .sort(byStart)
    .map((sound) => ({ sound, percent: ((startOf(sound) - start) / length) * 100 }));
}

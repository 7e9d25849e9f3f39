/*
 * Turns sorted snores and still intervals into the report's figures on snoring and quiet.
 * `describeSnoring` groups snores into episodes, while `describeQuiet` uses them to find the still
 * stretches in which repeated snoring suggests rest. Both expect intervals without overlaps.
 */
import { MINUTE_MS } from '@/platform/time-units';
import { contains, duration, type Interval, lengthOf, longest } from '@/sleep/intervals';

const PAUSE_BETWEEN_EPISODES_MS = MINUTE_MS;
const SUPPORTED_QUIET = { ms: 10 * MINUTE_MS, snores: 3, apartMs: 30_000 };

export const minutesIn = (intervals: readonly Interval[]) => duration(intervals) / MINUTE_MS;

/** Summarizes the snores, which are sorted and don't overlap. */
export function describeSnoring(snores: readonly Interval[]) {
  // Counts the snores that open an episode. The pause runs from the previous snore's end, and
  // exactly one minute still continues the episode.
  const episodes = snores.filter(({ startT }, index) => {
    const previous = snores[index - 1];
    return !previous || startT - previous.endT > PAUSE_BETWEEN_EPISODES_MS;
  });
  // Without snores the figures are null rather than 0, so silence is not reported as a measured
  // zero.
  const isHeard = snores.length > 0;
  return {
    snoreDetectedSeconds: isHeard ? duration(snores) / 1000 : null,
    snoreEpisodes: isHeard ? episodes.length : null,
    firstSnoreAt: snores[0]?.startT ?? null,
    lastSnoreAt: snores.at(-1)?.endT ?? null,
  };
}

/** Whether repeated snoring in a long still interval makes rest likely. */
function isSupported(stretch: Interval, snores: readonly Interval[]): boolean {
  if (lengthOf(stretch) < SUPPORTED_QUIET.ms) return false;
  // A snore that reaches beyond the stretch doesn't count.
  const heard = snores.filter((snore) => contains(stretch, snore)).map(({ startT }) => startT);
  // Measured between the first and last starts, so three snores in quick succession are not
  // enough.
  const apart = (heard.at(-1) ?? 0) - (heard[0] ?? 0);
  return heard.length >= SUPPORTED_QUIET.snores && apart >= SUPPORTED_QUIET.apartMs;
}

/** Summarizes the still intervals, and those that snoring supports as rest. */
export function describeQuiet(quiet: readonly Interval[], snores: readonly Interval[]) {
  const supported = quiet.filter((stretch) => isSupported(stretch, snores));
  const longestQuiet = longest(quiet);
  const longestSupported = longest(supported);
  return {
    quietMeasuredMinutes: minutesIn(quiet),
    longestQuietMinutes: longestQuiet ? minutesIn([longestQuiet]) : 0,
    audioSupportedQuietMinutes: minutesIn(supported),
    longestAudioSupportedQuiet: longestSupported && {
      startedAt: longestSupported.startT,
      endedAt: longestSupported.endT,
      minutes: minutesIn([longestSupported]),
    },
  };
}

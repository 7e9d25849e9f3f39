import { MINUTE_MS } from '@/platform/time-units';
import type { DateKey } from '@/store/days';
import { mean } from '@/store/mean';
import type { SmokeFreeDay, SmokingEntry } from './cigarette-log';

/** A day without cigarettes is only known to be smoke-free if it was marked. */
type SmokingDay = { date: DateKey; count: number; known: boolean };

/** The gaps between two cigarettes of the same day. All values are null without one. */
type SmokingGaps = {
  averageMinutes: number | null;
  longestMinutes: number | null;
  /** The first day with a gap of that length. Not shown on a screen yet. */
  longestOn: DateKey | null;
};

type HourOfSmoking = { hour: number; count: number };

export type SmokingSummary = {
  days: SmokingDay[];
  /** Null if today has neither cigarettes nor a smoke-free mark. */
  today: number | null;
  dailyAverage: number | null;
  knownDays: number;
  /** Not shown on a screen yet. */
  unknownDays: number;
  smokeFreeDays: number;
  gaps: SmokingGaps;
  /** All 24 hours of the day, from midnight on. */
  byHour: HourOfSmoking[];
  peakHours: number[];
  averageFirstMinute: number | null;
  total: number;
};

const MIN_ENTRIES_FOR_PEAK = 10;

const emptyGaps: SmokingGaps = { averageMinutes: null, longestMinutes: null, longestOn: null };

function gapsOf(days: ReadonlyMap<DateKey, readonly SmokingEntry[]>): SmokingGaps {
  const gaps = [...days].flatMap(([date, entries]) => {
    const instants = entries.map(({ at }) => Date.parse(at));
    return instants
      .slice(1)
      .map((instant, index) => ({ date, minutes: (instant - (instants[index] ?? 0)) / MINUTE_MS }));
  });
  const [longest] = [...gaps].sort((one, other) => other.minutes - one.minutes);
  if (!longest) return emptyGaps;
  return {
    averageMinutes: mean(gaps.map(({ minutes }) => minutes)),
    longestMinutes: longest.minutes,
    longestOn: longest.date,
  };
}

function peakHoursOf(byHour: readonly HourOfSmoking[], total: number): number[] {
  if (total < MIN_ENTRIES_FOR_PEAK) return [];
  const most = Math.max(...byHour.map(({ count }) => count));
  return byHour.filter(({ count }) => count === most).map(({ hour }) => hour);
}

/** The statistics of these days. The entries are sorted by time. */
export function summarizeSmoking(
  entries: readonly SmokingEntry[],
  dates: readonly DateKey[],
  smokeFreeDays: readonly SmokeFreeDay[] = [],
  today: DateKey | null = null,
): SmokingSummary {
  const byDate = new Map(dates.map((date): [DateKey, SmokingEntry[]] => [date, []]));
  for (const entry of entries) byDate.get(entry.date)?.push(entry);
  const marked = new Set(smokeFreeDays.map(({ date }) => date));
  const days = [...byDate].map(([date, { length }]) => ({
    date,
    count: length,
    known: length > 0 || marked.has(date),
  }));
  const known = days.filter((day) => day.known);
  const firstMinutes = [...byDate.values()].flatMap(([first]) => first?.minuteOfDay ?? []);
  const hours = entries.map(({ minuteOfDay }) => Math.floor(minuteOfDay / 60));
  const byHour = Array.from({ length: 24 }, (_, hour) => ({
    hour,
    count: hours.filter((other) => other === hour).length,
  }));
  return {
    days,
    today: known.find(({ date }) => date === today)?.count ?? null,
    dailyAverage: mean(known.map(({ count }) => count)),
    knownDays: known.length,
    unknownDays: days.length - known.length,
    smokeFreeDays: known.filter(({ count }) => count === 0).length,
    gaps: gapsOf(byDate),
    byHour,
    peakHours: peakHoursOf(byHour, entries.length),
    averageFirstMinute: mean(firstMinutes),
    total: entries.length,
  };
}

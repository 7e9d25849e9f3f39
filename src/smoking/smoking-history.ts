import { activityDateKeyOf, readActivityDayBoundary } from '@/sleep/activity-day';
import { addDays, type DateKey, rangeDays } from '@/store/days';
import type { CigaretteEntryRow, SmokeFreeDayRow } from '@/store/tables/smoking';
import type { Store } from '@/store/types';
import { getCigarettes, getSmokeFreeDays, toEntries, toSmokeFreeDays } from './cigarette-log';
import {
  nextSuggestion,
  type SmokingObservation,
  type SmokingSuggestion,
  smokingObservations,
} from './smoking-observations';
import { type SmokingSummary, summarizeSmoking } from './smoking-summary';

export type SmokingHistory = {
  /** The current day, which began when the owner woke up. */
  today: DateKey;
  from: DateKey;
  to: DateKey;
  /** All days from `from` to `to`. */
  dates: DateKey[];
  summary: SmokingSummary;
  /** The summary of the earlier period that the observations compare. */
  previous: SmokingSummary;
  observations: SmokingObservation[];
  suggestion: SmokingSuggestion | null;
  /** Sorted by time. */
  rows: CigaretteEntryRow[];
  todayRows: CigaretteEntryRow[];
};

/**
 * Whoever begins the log in an evening has smoked more on that day than it tells. After an older
 * smoke-free mark, the day of the first cigarette is whole.
 */
function withoutFirstDay(rows: CigaretteEntryRow[], marks: readonly SmokeFreeDayRow[]) {
  const first = rows[0]?.date ?? '';
  return marks.some(({ date }) => date < first) ? rows : rows.filter(({ date }) => date !== first);
}

/**
 * The statistics of the last `length` days. With a `clock`, today began when the owner woke up; without
 * one, it is the `calendarDay`.
 */
export async function readSmokingHistory(
  store: Store,
  ownerId: string,
  calendarDay: DateKey,
  length: number,
  clock?: { timeZone: string; now?: Date },
): Promise<SmokingHistory> {
  const { timeZone = '', now = new Date() } = clock ?? {};
  const boundary = clock && (await readActivityDayBoundary(store, ownerId, timeZone, now));
  const today = boundary ? activityDateKeyOf(now, timeZone, boundary) : calendarDay;
  // One day more than both periods, to see whether the log began earlier.
  const first = addDays(today, -2 * length - 1);
  const [all, marks] = await Promise.all([
    getCigarettes(store, ownerId, first, today),
    getSmokeFreeDays(store, ownerId, first, today),
  ]);
  const periodUntil = (to: DateKey, smoked = all) => {
    const from = addDays(to, 1 - length);
    const dates = rangeDays(from, to);
    const rows = smoked.filter(({ date }) => date >= from && date <= to);
    const summary = summarizeSmoking(toEntries(rows), dates, toSmokeFreeDays(marks), today);
    return { from, to, dates, summary, rows };
  };

  const shown = periodUntil(today);
  // Only whole days are compared: today, which isn't over, would look like progress every morning.
  const latest = periodUntil(addDays(today, -1)).summary;
  const previous = periodUntil(addDays(today, -1 - length), withoutFirstDay(all, marks)).summary;
  return {
    ...shown,
    today,
    previous,
    observations: smokingObservations(shown.summary, previous, latest),
    suggestion: nextSuggestion(shown.summary),
    todayRows: shown.rows.filter(({ date }) => date === today),
  };
}

import { activityDateKeyOf, readActivityDayBoundary } from '@/sleep/activity-day';
import { addDays, type DateKey, rangeDays } from '@/store/days';
import type { CigaretteEntryRow } from '@/store/tables/smoking';
import type { Store } from '@/store/types';
import {
  getCigarettes,
  getSmokeFreeDays,
  toEntries,
  toSmokeFreeDays,
  withCurrentDates,
} from './cigarette-log';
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
  /** The summary of the same number of days before `from`. */
  previous: SmokingSummary;
  observations: SmokingObservation[];
  suggestion: SmokingSuggestion | null;
  /** Sorted by time. */
  rows: CigaretteEntryRow[];
  todayRows: CigaretteEntryRow[];
};

/**
 * The statistics of the last `length` days, compared with as many before them. With a `clock`, days
 * begin when the owner wakes up; without one, each cigarette counts for its stored day.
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
  const from = addDays(today, 1 - length);
  const before = addDays(from, -length);
  const [stored, marks] = await Promise.all([
    // One day more on each side: a wake time that was added later may move a cigarette by a day.
    getCigarettes(store, ownerId, addDays(before, -1), addDays(today, 1)),
    getSmokeFreeDays(store, ownerId, before, today),
  ]);
  const all = boundary ? withCurrentDates(stored, boundary) : stored;
  const rowsOf = (first: DateKey, last: DateKey) =>
    all.filter(({ date }) => date >= first && date <= last);
  const smokeFree = toSmokeFreeDays(marks);

  const dates = rangeDays(from, today);
  const rows = rowsOf(from, today);
  const summary = summarizeSmoking(toEntries(rows), dates, smokeFree, today);
  const dayBefore = addDays(from, -1);
  const previous = summarizeSmoking(
    toEntries(rowsOf(before, dayBefore)),
    rangeDays(before, dayBefore),
    smokeFree,
  );
  return {
    today,
    from,
    to: today,
    dates,
    summary,
    previous,
    observations: smokingObservations(summary, previous),
    suggestion: nextSuggestion(summary),
    rows,
    todayRows: rows.filter(({ date }) => date === today),
  };
}

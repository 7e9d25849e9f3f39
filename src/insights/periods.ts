import { addDays, type DateKey, rangeDays } from '@/store/days';

export type WindowSize = 7 | 30;

export type InsightPeriods = {
  from: DateKey;
  to: DateKey;
  previousFrom: DateKey;
  previousTo: DateKey;
  /** Oldest first. */
  currentDays: DateKey[];
  previousDays: DateKey[];
};

/** The last complete days, and as many before them. Today is excluded as incomplete. */
export function insightPeriods(today: DateKey, size: WindowSize): InsightPeriods {
  const to = addDays(today, -1);
  const from = addDays(today, -size);
  const previousTo = addDays(from, -1);
  const previousFrom = addDays(from, -size);
  return {
    from,
    to,
    previousFrom,
    previousTo,
    currentDays: rangeDays(from, to),
    previousDays: rangeDays(previousFrom, previousTo),
  };
}

/** What a comparison was loaded for. */
export type InsightSnapshotKey = {
  ownerId: string;
  timeZone: string;
  today: DateKey;
  windowSize: WindowSize;
};

/**
 * Returns the loaded data if it belongs to the current key, else null. Not used by a screen:
 * `useAsyncData` drops outdated data by itself.
 */
export function currentInsightSnapshot<Loaded extends InsightSnapshotKey>(
  loaded: Loaded | null,
  { ownerId, timeZone, today, windowSize }: InsightSnapshotKey,
): Loaded | null {
  const isCurrent =
    loaded?.ownerId === ownerId &&
    loaded.timeZone === timeZone &&
    loaded.today === today &&
    loaded.windowSize === windowSize;
  return isCurrent ? loaded : null;
}

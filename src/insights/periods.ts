import { addDays, type DateKey, rangeDays } from '@/store/days';

export type WindowSize = 7 | 30;

export type InsightPeriods = {
  from: DateKey;
  to: DateKey;
  previousFrom: DateKey;
  previousTo: DateKey;
  /** The oldest first, as in every list of days here. */
  currentDays: DateKey[];
  previousDays: DateKey[];
};

/** The last complete days, and as many before them. Today is still being collected. */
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

/** What a comparison was read for. */
export type InsightSnapshotKey = {
  ownerId: string;
  timeZone: string;
  today: DateKey;
  windowSize: WindowSize;
};

/** Null unless it was read for what is looked at now. */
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

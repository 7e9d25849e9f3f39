import type { SleptNight } from '@/sleep/get-nights';
import type { DateKey } from '@/store/days';
import type { DailyStepsEntry } from '@/store/health-samples';
import type { SleepEntryRow } from '@/store/tables/sleep';

/** The value of a day; null without data. */
export type InsightDay = {
  date: DateKey;
  value: number | null;
  /** The source of a night's duration. */
  source?: 'sensor-estimate' | 'manual' | 'health';
};

const DAY_MINUTES = 1440;

const isWithin = (value: number | null, most: number): value is number =>
  value !== null && value >= 0 && value <= most;

export function insightStepDays(
  days: readonly DateKey[],
  steps: ReadonlyMap<DateKey, Pick<DailyStepsEntry, 'value'>>,
): InsightDay[] {
  return days.map((date) => {
    const value = steps.get(date)?.value ?? null;
    return { date, value: isWithin(value, Number.MAX_VALUE) ? value : null };
  });
}

/** The latest valid entry of each day. Manual entries take precedence over imported ones. */
function enteredNights(entries: readonly SleepEntryRow[]): Map<DateKey, InsightDay> {
  const entered = new Map<DateKey, InsightDay>();
  const ordered = [...entries].sort((a, b) => (a.createdAt < b.createdAt ? -1 : 1));
  for (const { date, durationMinutes: value, source: from } of ordered) {
    const source = from === 'manual' ? 'manual' : 'health';
    if (!isWithin(value, DAY_MINUTES)) continue;
    if (source === 'manual' || entered.get(date)?.source !== 'manual') {
      entered.set(date, { date, value, source });
    }
  }
  return entered;
}

/** The sleep duration of each day. Usable measured nights take precedence over entries. */
export function insightSleepDays(
  ownerId: string,
  days: readonly DateKey[],
  entries: readonly SleepEntryRow[],
  nights: readonly SleptNight[],
): InsightDay[] {
  const isOwn = (row: { ownerId: string }) => row.ownerId === ownerId;
  const known = enteredNights(entries.filter(isOwn));
  for (const night of nights.filter(isOwn)) {
    const { date, asleepMinutes: value, timeInBedMinutes, isUsable } = night;
    if (isUsable && isWithin(value, Math.min(timeInBedMinutes, DAY_MINUTES))) {
      known.set(date, { date, value, source: 'sensor-estimate' });
    }
  }
  return days.map((date) => known.get(date) ?? { date, value: null });
}

import type { SleptNight } from '@/sleep/night-store';
import type { DateKey } from '@/store/days';
import type { DailyStepsEntry } from '@/store/health-samples';
import type { SleepEntryRow } from '@/store/tables/sleep';

/** A day without a measurement has no value, which is not zero. */
export type InsightDay = {
  date: DateKey;
  value: number | null;
  /** Where the minutes of a night come from. */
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

/** What was written last counts, and by hand before anything that a health source tells. */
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

/** One duration for each date: what the phone itself measured comes before what was entered. */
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

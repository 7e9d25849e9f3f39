import type { DateKey } from './days';

type MeasuredDay = { date: DateKey; value: number | null };

/**
 * How much it was a day, over the days that were measured. Today would lower it each morning: it
 * counts only as long as there is no other day.
 */
export function dailyAverage(days: readonly MeasuredDay[], today: DateKey | null): number | null {
  const valuesOf = (some: readonly MeasuredDay[]) => some.flatMap(({ value }) => value ?? []);
  const finished = valuesOf(days.filter(({ date }) => date !== today));
  const values = finished.length > 0 ? finished : valuesOf(days);
  return values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : null;
}

import { addDays, type DateKey, dateKeyOf, diffDays, isCalendarDay } from '@/store/days';
import { roundTo } from '@/store/rounding';
import type { ProfileRow } from '@/store/tables/profile';
import type { BodyMeasurementRow } from '@/store/tables/weight';
import type { Store } from '@/store/types';
import { isBodyWeight } from '@/store/weight';

export type WeightPoint = { id: string; date: DateKey; valueKg: number };

export type WeightTrend = {
  /** Rounded to 100 grams; null while there are too few measurements. */
  changeKg: number | null;
  weeklyKg: number | null;
  /** From the first to the last measurement. */
  spanDays: number;
  measurements: number;
};

/** Old rows can lack a field, contrary to their type. */
type Stored<Value> = Value | null | undefined;

type WeighedProfile = Pick<ProfileRow, 'ownerId' | 'weightKg' | 'weightMeasuredAt'>;

const DATE_LENGTH = 'YYYY-MM-DD'.length;
const inTextOrder = (a: string, b: string) => Number(a > b) - Number(a < b);

/** The day of a measurement, which is stored as a day or as an instant. */
export function weightDateKey(text: string, timeZone: string): DateKey | null {
  if (text.length <= DATE_LENGTH) return isCalendarDay(text) ? text : null;
  const instant = new Date(text);
  return Number.isNaN(instant.getTime()) ? null : dateKeyOf(instant, timeZone);
}

/**
 * One weight per day, oldest first. The profile's weight replaces a measurement of the same day.
 */
export function buildWeightTimeline(
  rows: readonly BodyMeasurementRow[],
  ownerId: string,
  profile: WeighedProfile | null,
  timeZone: string,
): WeightPoint[] {
  const points = new Map<DateKey, WeightPoint>();
  const add = (at: Stored<string>, valueKg: Stored<number>, idOf: (date: DateKey) => string) => {
    const date = at ? weightDateKey(at, timeZone) : null;
    if (date && valueKg && isBodyWeight(valueKg)) {
      points.set(date, { id: idOf(date), date, valueKg });
    }
  };

  const weights = rows.filter(
    (row) => row.ownerId === ownerId && row.kind === 'weight' && row.unit === 'kg',
  );
  const inOrder = weights.sort(
    (a, b) => inTextOrder(a.measuredAt, b.measuredAt) || inTextOrder(a.id, b.id),
  );
  for (const { id, measuredAt, value } of inOrder) add(measuredAt, value, () => id);

  if (profile?.ownerId === ownerId) {
    add(profile.weightMeasuredAt, profile.weightKg, (date) => `profile-${ownerId}-${date}`);
  }
  return [...points.values()].sort((a, b) => inTextOrder(a.date, b.date));
}

/** Reads the timeline, of all measurements or of the `last` ones. */
export async function loadWeightTimeline(
  store: Store,
  ownerId: string,
  profile: WeighedProfile | null,
  timeZone: string,
  last?: number,
): Promise<WeightPoint[]> {
  const rows = await store.all('body_measurement', {
    where: { ownerId, kind: 'weight' },
    orderBy: { column: 'measuredAt', direction: 'desc' },
    limit: last,
  });
  return buildWeightTimeline(rows, ownerId, profile, timeZone);
}

/** The points of the last `period` days up to `end`, which is included. */
export function weightPointsInPeriod(
  points: readonly WeightPoint[],
  end: DateKey,
  period: number | 'all',
): WeightPoint[] {
  const start = period === 'all' ? '' : addDays(end, 1 - period);
  return points.filter(({ date }) => date >= start && date <= end);
}

/** The weekly pace needs three measurements over two weeks, because of daily fluctuations. */
export function summarizeWeightTrend(points: readonly WeightPoint[]): WeightTrend {
  const [first, last] = [points[0], points.at(-1)];
  const measurements = points.length;
  if (!first || !last || first === last) {
    return { changeKg: null, weeklyKg: null, spanDays: 0, measurements };
  }
  const change = last.valueKg - first.valueKg;
  const spanDays = diffDays(first.date, last.date);
  const hasPace = measurements >= 3 && spanDays >= 14;
  return {
    changeKg: roundTo(change, 1),
    weeklyKg: hasPace ? roundTo((change * 7) / spanDays, 1) : null,
    spanDays,
    measurements,
  };
}

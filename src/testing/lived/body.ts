/*
 * Generates what is measured about a body: step samples, weighings, blood tests and workouts.
 * Steps and workouts follow from a single day and its random sequences, so the same day gives the
 * same numbers again. Weighings also depend on what is already stored, since they continue from
 * the known weights in both directions. Blood tests are counted back from today and take no random
 * numbers.
 */
import { getExercise, plannedUnits } from '@/catalogue';
import { MINUTE_MS } from '@/platform/time-units';
import type { HealthSample } from '@/steps/types';
import { ANALYTE_IDS, ANALYTES, type AnalyteId } from '@/store/analytes';
import { addDays, type DateKey, diffDays } from '@/store/days';
import { roundTo } from '@/store/rounding';
import type { ProfileRow } from '@/store/tables/profile';
import type { BodyMeasurementRow } from '@/store/tables/weight';
import type { TestRow } from '@/testing/stores';
import { plannedWorkoutOf } from '@/workouts/daily-workout';
import { type LivedDay, type LivedOwner, times } from './days';

/** The share of a day's steps in each hour from 06:00, in percent. */
const WALKED = [4, 14, 8, 4, 5, 9, 8, 5, 6, 15, 22];

export function stepSamples(day: LivedDay, revision = 1): HealthSample[] {
  const { ownerId, date, at } = day;
  // Between 4,500 and 12,000 steps, shared out by WALKED, whose percentages add up to 100. Of
  // 10,000 steps, 1,400 fall between 07:00 and 08:00. Each hour is rounded by itself, so the sum
  // can differ slightly from the total.
  const steps = 4500 + day.random('steps')() * 7500;
  return WALKED.map((percent, index) => ({
    id: day.id(`steps-${index}`),
    ownerId,
    metric: 'steps',
    sourceRecordId: `${date}-${index}`,
    source: {
      sourceId: 'health-connect',
      kind: 'app',
      displayName: 'Health Connect',
      version: null,
    },
    startAt: at(6 + index),
    endAt: at(7 + index),
    value: Math.round((steps * percent) / 100),
    unit: 'count',
    receivedAt: at(23),
    revision,
  }));
}

/**
 * A weighing each morning before the first known weight and after the last one. `lostKg` is the
 * loss of a day, which becomes less over the months.
 */
export function weighingsOf(
  mornings: readonly LivedDay[],
  stored: readonly BodyMeasurementRow[],
  { weightKg, weightMeasuredAt }: ProfileRow,
  lostKg: number,
) {
  const weights = new Map(stored.map(({ measuredAt, value }) => [measuredAt.slice(0, 10), value]));
  // Must come before the profile's weight is added: the day of that weight then still gets a
  // weighing if none is stored for it.
  const missing = mornings.filter(({ date }) => !weights.has(date));
  weights.set(weightMeasuredAt ?? '', weightKg ?? 0);
  // Dates as text sort by time. Mornings strictly between the first and the last known weight get
  // nothing.
  const [first = '', ...others] = [...weights.keys()].sort();
  const last = others.at(-1) ?? first;
  return missing
    .filter(({ date }) => date <= first || date >= last)
    .map((day) => {
      const known = day.date <= first ? first : last;
      // Positive for days before the known weight and negative for days after it, so that earlier
      // weights come out higher and later ones lower.
      const days = diffDays(day.date, known);
      // Starts at lostKg a day and levels off towards 100 times that. With 0.05 kg, a weighing 100
      // days earlier is 5 × (1 - 1/e), or about 3.2 kg, heavier.
      const lost = Math.sign(days) * 100 * lostKg * (1 - Math.exp(-Math.abs(days) / 100));
      // Varies by up to 0.3 kg either way, but on the day of the known weight its exact value is
      // kept.
      const daily = days === 0 ? 0 : 0.6 * (day.random('weight')() - 0.5);
      return {
        id: day.id('weight'),
        ownerId: day.ownerId,
        kind: 'weight',
        unit: 'kg',
        value: roundTo((weights.get(known) ?? 0) + lost + daily, 1),
        measuredAt: day.date,
        revision: 1,
      };
    });
}

/** The first and the current value, and the reference range. */
const BLOOD: Partial<
  Record<AnalyteId, readonly [then: number, now: number, low: number, high: number]>
> = {
  glucose: [104, 93, 70, 100],
  hba1c: [5.9, 5.5, 4, 5.7],
  cholesterolTotal: [228, 196, 125, 200],
  ldl: [149, 118, 0, 130],
  hdl: [44, 53, 40, 80],
  triglycerides: [171, 124, 0, 150],
  vitaminB12: [245, 412, 200, 900],
  vitaminD25oh: [17, 33, 20, 60],
};

const HALF_A_YEAR = 182;

/** One every half year, the last one twelve days ago. There are at least three, for a trend. */
export function bloodTests({ ownerId }: LivedOwner, today: DateKey, length: number) {
  // The fraction is cut off: 730 days / 182 gives 4 tests, and 365 days would give 2, which is
  // raised to 3.
  return times(Math.max(3, length / HALF_A_YEAR)).flatMap((before): TestRow<'lab_result'>[] => {
    const sampledAt = addDays(today, -12 - HALF_A_YEAR * before);
    // The share of the change already reached: 1 for the latest test, then about 0.61 and 0.37.
    // Glucose thus goes from about 100 through 97.3 to 93.
    const kept = Math.exp(-before / 2);
    return ANALYTE_IDS.flatMap((analyteId) => {
      const values = BLOOD[analyteId];
      // Analytes without values in BLOOD are left out of the test.
      if (!values) return [];
      const { canonicalUnit, decimals, nameHe } = ANALYTES[analyteId];
      const [then, now, referenceLow, referenceHigh] = values;
      return {
        id: `${analyteId}-${ownerId}-${sampledAt}`,
        ownerId,
        analyteId,
        rawName: nameHe,
        sampledAt,
        originalValue: roundTo(then + (now - then) * kept, decimals),
        originalUnit: canonicalUnit,
        referenceLow,
        referenceHigh,
        reviewStatus: 'confirmed',
      };
    });
  });
}

/** On most days the planned workout, in the late afternoon. */
export function workoutOf(day: LivedDay) {
  const { ownerId, date } = day;
  const workout = getExercise(plannedWorkoutOf(ownerId, date) ?? '');
  // No workout on a day without a known planned exercise, nor on about three days in ten.
  if (!workout || day.random('workout')() > 0.7) return [];
  const units = plannedUnits(workout);
  const startedAt = day.at(17, 10);
  // Minutes past 60 run on into the next hour. The entry is dated by this end, so it is still to
  // come while the workout lasts.
  const endedAt = day.at(17, 10 + workout.durationMinutes);
  return [
    {
      id: day.id('workout'),
      ownerId,
      date,
      at: endedAt,
      workoutId: workout.id,
      state: 'completed',
      startedAt,
      endedAt,
      accumulatedMs: workout.durationMinutes * MINUTE_MS,
      currentStepIndex: units - 1,
      plannedUnits: units,
      completedUnits: units,
      confirmed: 1,
      planned: 1,
      difficulty: 'right',
      sharedToFeed: 0,
      revision: 1,
      createdAt: startedAt,
    } as const,
  ];
}

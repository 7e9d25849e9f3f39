import { MINUTE_MS } from '@/platform/time-units';
import type { HealthSample } from '@/steps/types';
import { ANALYTE_IDS, ANALYTES, type AnalyteId } from '@/store/analytes';
import { roundTo } from '@/store/rounding';
import type { TestRow } from '@/testing/stores';
import { type LivedDay, type LivedOwner, oneOf } from './days';

/** The share of a day's steps in each hour from 06:00, in percent. */
const WALKED = [4, 14, 8, 4, 5, 9, 8, 5, 6, 15, 22];

export function stepSamples(day: LivedDay, { ownerId }: LivedOwner, revision = 1): HealthSample[] {
  const { date, at } = day;
  const steps = 4500 + day.chance() * 7500;
  return WALKED.map((percent, index) => ({
    id: `${ownerId}-${date}-${index}`,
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

/** Falls by six kilograms, most of them in the last year. */
export function weighingOf(day: LivedDay, { ownerId }: LivedOwner): TestRow<'body_measurement'> {
  const value = 77.5 - 6 * Math.exp(-day.ago / 200) + 0.6 * (day.chance() - 0.5);
  return {
    id: `weight-${ownerId}-${day.date}`,
    ownerId,
    kind: 'weight',
    unit: 'kg',
    value: roundTo(value, 1),
    measuredAt: day.date,
    revision: 1,
  };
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
  hemoglobin: [13.1, 13.8, 12, 16],
  ferritin: [22, 58, 15, 150],
  vitaminB12: [245, 412, 200, 900],
  vitaminD25oh: [17, 33, 20, 60],
  creatinine: [0.79, 0.82, 0.5, 1.1],
  egfr: [99, 96, 60, 120],
};

const HALF_A_YEAR = 182;

/** A full blood test every half year. */
export function bloodTestOf(day: LivedDay, { ownerId }: LivedOwner): TestRow<'lab_result'>[] {
  if (day.ago % HALF_A_YEAR !== 12) return [];
  const kept = Math.exp(-day.ago / 700);
  return ANALYTE_IDS.flatMap((analyteId) => {
    const values = BLOOD[analyteId];
    if (!values) return [];
    const { canonicalUnit, decimals, nameHe } = ANALYTES[analyteId];
    const [then, now, referenceLow, referenceHigh] = values;
    const value = (then + (now - then) * kept) * (0.97 + 0.06 * day.chance());
    return {
      id: `${analyteId}-${ownerId}-${day.date}`,
      ownerId,
      analyteId,
      rawName: nameHe,
      sampledAt: day.date,
      originalValue: roundTo(value, decimals),
      originalUnit: canonicalUnit,
      referenceLow,
      referenceHigh,
      reviewStatus: 'confirmed',
    };
  });
}

const WORKOUTS = ['taichi-open-close', 'chair-wakeup', 'band-posture'] as const;

/** On most days; today's is paused. */
export function workoutOf(day: LivedDay, { ownerId }: LivedOwner): TestRow<'workout_session'>[] {
  if (day.ago > 0 && day.chance() < 0.3) return [];
  const minutes = 8 + Math.floor(day.chance() * 8);
  return [
    {
      id: `workout-${ownerId}-${day.date}`,
      ownerId,
      date: day.date,
      workoutId: day.ago > 0 ? oneOf(WORKOUTS, day) : 'taichi-open-close',
      state: day.ago > 0 ? 'completed' : 'paused',
      startedAt: day.at(17),
      endedAt: day.ago > 0 ? day.at(17, minutes) : null,
      accumulatedMs: minutes * MINUTE_MS,
      currentStepIndex: 2,
      plannedUnits: 4,
      completedUnits: day.ago > 0 ? 4 : 2,
      confirmed: day.ago > 0 ? 1 : 0,
      revision: 1,
    },
  ];
}

/** A weekly swim. */
export function activityOf(day: LivedDay, { ownerId }: LivedOwner): TestRow<'manual_activity'>[] {
  if (day.ago % 7 !== 2) return [];
  const id = `swim-${ownerId}-${day.date}`;
  return [{ id, ownerId, type: 'swim', startAt: day.at(18), durationMinutes: 40, revision: 1 }];
}

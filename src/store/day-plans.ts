import { getExercise, plannedUnits } from '@/catalogue';
import type { DateKey } from './days';
import { withWorkoutOwnerLock } from './owner-lock';
import { type DayPlan, DEFAULT_SCORING_CONFIG } from './scoring';
import type { DayPlanRow, PlanHabit } from './tables/day-plans';
import type { LockedStore, Store } from './types';

const { weights } = DEFAULT_SCORING_CONFIG;

export const DEFAULT_HABITS: readonly PlanHabit[] = [
  { id: 'review-plan', labelKey: 'habit.reviewPlan', weight: weights.habit },
  { id: 'day-summary', labelKey: 'habit.daySummary', weight: weights.habit },
];

type PlanOptions = { stepsTarget: number; workoutId: string | null; restDay?: boolean };

export function dayPlanId(ownerId: string, date: DateKey): string {
  return `plan_${ownerId}_${date}`;
}

export function newDayPlan(
  ownerId: string,
  date: DateKey,
  { stepsTarget, workoutId, restDay = false }: PlanOptions,
): DayPlanRow {
  const workout = workoutId === null ? undefined : getExercise(workoutId);
  return {
    id: dayPlanId(ownerId, date),
    ownerId,
    date,
    planVersionId: 'plan-v1',
    restDay: restDay ? 1 : 0,
    movementMetric: 'steps',
    movementTarget: stepsTarget,
    movementWeight: weights.movement,
    workoutId: workout?.id ?? null,
    workoutPlannedUnits: workout ? plannedUnits(workout) : null,
    workoutWeight: workout ? weights.workout : null,
    habits: [...DEFAULT_HABITS],
    createdAt: new Date().toISOString(),
  };
}

/** One plan per date; `added` are those that are not stored yet. */
async function plansOf(
  store: Store,
  ownerId: string,
  dates: readonly DateKey[],
  options: PlanOptions,
) {
  const ids = dates.map((date) => dayPlanId(ownerId, date));
  const rows = await store.all('day_plan', { where: { id: ids } });
  const stored = new Map(rows.map((row) => [row.date, row]));
  const plans = dates.map((date) => stored.get(date) ?? newDayPlan(ownerId, date, options));
  return { plans, added: plans.filter(({ date }) => !stored.has(date)) };
}

/**
 * Creates the missing plans; stored ones stay unchanged. Reads before taking the lock, so that
 * screens do not wait for pending writes when every day has its plan already.
 */
export async function ensureDayPlans(
  store: Store,
  ownerId: string,
  dates: readonly DateKey[],
  options: PlanOptions,
): Promise<DayPlanRow[]> {
  const seen = await plansOf(store, ownerId, dates, options);
  if (seen.added.length === 0) return seen.plans;
  const write = async (store: LockedStore) => {
    const { plans, added } = await plansOf(store, ownerId, dates, options);
    await store.upsertMany('day_plan', added);
    return plans;
  };
  return withWorkoutOwnerLock(store, ownerId, write, { quiet: true });
}

/** Updates the day's plan, and creates it first if there is none. */
function changeDayPlan(
  store: Store,
  ownerId: string,
  date: DateKey,
  options: PlanOptions,
  change: Partial<DayPlanRow>,
): Promise<DayPlanRow> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const stored = await store.get('day_plan', dayPlanId(ownerId, date));
    const plan = { ...(stored ?? newDayPlan(ownerId, date, options)), ...change };
    await store.upsert('day_plan', plan);
    return plan;
  });
}

export async function ensureDayPlan(
  store: Store,
  ownerId: string,
  date: DateKey,
  options: PlanOptions,
): Promise<DayPlanRow> {
  const stored = await store.get('day_plan', dayPlanId(ownerId, date));
  return stored ?? changeDayPlan(store, ownerId, date, options, {});
}

export function setRestDay(
  store: Store,
  ownerId: string,
  date: DateKey,
  { isRest, ...options }: { isRest: boolean; stepsTarget: number; workoutId: string | null },
): Promise<DayPlanRow> {
  return changeDayPlan(store, ownerId, date, options, { restDay: isRest ? 1 : 0 });
}

/** Not used by a screen yet. */
export async function isRestDay(store: Store, ownerId: string, date: DateKey): Promise<boolean> {
  return (await store.get('day_plan', dayPlanId(ownerId, date)))?.restDay === 1;
}

/** The stored plan as input for scoring. Parts without a target or a weight are left out. */
export function toDayPlan(row: DayPlanRow): DayPlan {
  const { movementMetric: metric, movementTarget: target, movementWeight: weight } = row;
  const { workoutId, workoutPlannedUnits: units, workoutWeight } = row;
  return {
    date: row.date,
    planVersionId: row.planVersionId,
    restDay: row.restDay === 1,
    movement: metric && target && weight ? { metric, target, weight } : undefined,
    workout:
      units && workoutWeight
        ? { plannedUnits: units, weight: workoutWeight, workoutId: workoutId ?? undefined }
        : undefined,
    habits: row.habits ?? [],
  };
}

import { ensureDayPlan, ensureDayPlans, toDayPlan } from './day-plans';
import { type DateKey, dateKeyOf, minuteOfDayInZone, weekDays } from './days';
import { type DailyStepsEntry, getDailySteps } from './health-samples';
import {
  type DayEvidence,
  type DayPlan,
  type DayScore,
  type HabitEvidence,
  type MovementEvidence,
  scoreDay,
  type WorkoutEvidence,
} from './scoring';
import type { HabitLogRow } from './tables/day-plans';
import type { ProfileRow } from './tables/profile';
import type { WorkoutSessionRow } from './tables/workouts';
import type { Store } from './types';

export type DayScoreOptions = {
  /** Passed in, so that screens that hold it already do not wait for another read. */
  profile: (Pick<ProfileRow, 'createdAt'> & Partial<Pick<ProfileRow, 'isDemo'>>) | null;
  stepsTarget: number;
  workoutId: string | null;
  timeZone: string;
  now: Date;
  /** Reuses a read of the same days' steps. */
  steps?: Promise<ReadonlyMap<DateKey, DailyStepsEntry>>;
};

function movementEvidence(
  metric: string,
  steps: DailyStepsEntry | undefined,
  isPast: boolean,
): MovementEvidence {
  if (!steps) return { metric, value: 0, status: isPast ? 'missing' : 'pending' };
  return { metric, value: steps.value, status: 'measured', sources: steps.sources };
}

/** Without a workout, a past day counts as 0 units; today stays pending. */
function workoutEvidence(session: WorkoutSessionRow | undefined, isPast: boolean): WorkoutEvidence {
  if (!session) {
    const status = isPast ? 'measured' : 'pending';
    return { completedUnits: 0, confirmed: isPast, status, planned: true };
  }
  return {
    completedUnits: session.completedUnits,
    confirmed: session.confirmed === 1,
    status: 'measured',
    planned: session.planned === 1,
    sessionId: session.id,
  };
}

function habitEvidence(id: string, logs: readonly HabitLogRow[], isPast: boolean): HabitEvidence {
  const log = logs.find(({ habitId }) => habitId === id);
  return { id, done: log?.done === 1, status: log || isPast ? 'measured' : 'pending' };
}

/**
 * Reads the evidence of a date range; the returned function selects what a plan of one day needs.
 */
async function readEvidence(
  store: Store,
  ownerId: string,
  [first, last]: readonly [DateKey, DateKey],
  { timeZone, now, steps: known }: Pick<DayScoreOptions, 'timeZone' | 'now' | 'steps'>,
): Promise<(plan: DayPlan) => DayEvidence> {
  const between = { column: 'date', from: first, to: last } as const;
  const [steps, sessions, habitLogs] = await Promise.all([
    known ?? getDailySteps(store, ownerId, first, last, timeZone),
    store.all('workout_session', {
      where: { ownerId, state: ['completed', 'awaiting-summary'] },
      between,
    }),
    store.all('habit_log', { where: { ownerId }, between }),
  ]);
  const today = dateKeyOf(now, timeZone);

  return (plan) => {
    const { date, movement, workout, habits } = plan;
    const isPast = date < today;
    const isOfDay = (row: { date: DateKey }) => row.date === date;
    const logs = habitLogs.filter(isOfDay);
    const evidenceWith = (session?: WorkoutSessionRow): DayEvidence => ({
      date,
      movement: movement && movementEvidence(movement.metric, steps.get(date), isPast),
      workout: workout && workoutEvidence(session, isPast),
      habits: habits.map(({ id }) => habitEvidence(id, logs, isPast)),
    });
    const done = sessions.filter((session) => isOfDay(session) && session.completedUnits > 0);
    // The best workout counts, so that a further one never lowers the score. If it still awaits its
    // summary, the day is pending.
    const scoreOf = (session: WorkoutSessionRow) =>
      scoreDay(plan, evidenceWith({ ...session, confirmed: 1 })).score ?? 0;
    const [best] = done.sort((a, b) => scoreOf(b) - scoreOf(a) || b.confirmed - a.confirmed);
    return evidenceWith(best);
  };
}

/** Not used by a screen yet. */
export async function getHabitEvidence(
  store: Store,
  ownerId: string,
  date: DateKey,
  habitIds: readonly string[],
  isPast: boolean,
): Promise<HabitEvidence[]> {
  const logs = await store.all('habit_log', { where: { ownerId, date } });
  return habitIds.map((id) => habitEvidence(id, logs, isPast));
}

export async function getDayEvidence(
  store: Store,
  ownerId: string,
  date: DateKey,
  plan: DayPlan,
  timeZone: string,
  now: Date,
): Promise<DayEvidence> {
  return (await readEvidence(store, ownerId, [date, date], { timeZone, now }))(plan);
}

export async function getDayScore(
  store: Store,
  ownerId: string,
  date: DateKey,
  options: DayScoreOptions,
): Promise<DayScore> {
  const plan = toDayPlan(await ensureDayPlan(store, ownerId, date, options));
  const { timeZone, now } = options;
  return scoreDay(plan, await getDayEvidence(store, ownerId, date, plan, timeZone, now));
}

const NOON = 12 * 60;

/**
 * The day on which the profile was created. Earlier ones are not scored, even if the phone has steps
 * for them. Empty for the demo profile: its sample data lies in the past.
 */
export const firstDayOf = ({ profile, timeZone }: DayScoreOptions): DateKey =>
  profile?.createdAt && !profile.isDemo ? dateKeyOf(new Date(profile.createdAt), timeZone) : '';

/** Without future days and days before the profile was created. */
export async function getRangeScores(
  store: Store,
  ownerId: string,
  dates: readonly DateKey[],
  options: DayScoreOptions,
): Promise<DayScore[]> {
  const today = dateKeyOf(options.now, options.timeZone);
  const firstDay = firstDayOf(options);
  const begun = dates.filter((date) => firstDay <= date && date <= today);
  const sorted = [...begun].sort();
  const [first, last] = [sorted[0], sorted.at(-1)];
  if (!first || !last) return [];
  const [rows, evidenceOf] = await Promise.all([
    ensureDayPlans(store, ownerId, begun, options),
    readEvidence(store, ownerId, [first, last], options),
  ]);
  const joinedAt = new Date(options.profile?.createdAt ?? 0);
  const isFirstDayShort = firstDay < today && minuteOfDayInZone(joinedAt, options.timeZone) >= NOON;
  return rows.map(toDayPlan).map((plan) => {
    const evidence = evidenceOf(plan);
    const score = scoreDay(plan, evidence);
    // A few hours of the evening would pass for a bad day.
    return isFirstDayShort && plan.date === firstDay && !score.persistenceDay
      ? scoreDay({ ...plan, movement: undefined, workout: undefined, habits: [] }, evidence)
      : score;
  });
}

export function getWeekScores(
  store: Store,
  ownerId: string,
  day: DateKey,
  options: DayScoreOptions,
): Promise<DayScore[]> {
  return getRangeScores(store, ownerId, weekDays(day), options);
}

import { flag, integer, json, type RowOf, table, text } from '../table';

export type PlanHabit = { id: string; labelKey: string; weight: number };

/** The plan of one owner's day: movement target, workout and habits; one row per owner and day. */
export const dayPlan = table('day_plan', {
  id: text,
  ownerId: text,
  date: text,
  planVersionId: text,
  restDay: flag,
  movementMetric: text,
  movementTarget: integer,
  movementWeight: integer,
  workoutId: text.orNull,
  workoutPlannedUnits: integer.orNull,
  workoutWeight: integer.orNull,
  habits: json<PlanHabit[]>(),
  createdAt: text,
}).uniqueIndex('uq_plan_owner_date', 'ownerId', 'date');
export type DayPlanRow = RowOf<typeof dayPlan>;

/** Whether a planned habit was done on a day; one row per owner, day and habit. */
export const habitLog = table('habit_log', {
  id: text,
  ownerId: text,
  date: text,
  habitId: text,
  done: flag,
  at: text,
  revision: integer,
}).uniqueIndex('uq_habit_owner_date', 'ownerId', 'date', 'habitId');
export type HabitLogRow = RowOf<typeof habitLog>;

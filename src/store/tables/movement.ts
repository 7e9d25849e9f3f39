import type { HealthMetric, SourceKind } from '@/steps/types';
import { flag, integer, json, real, table, text, textOf } from '../table';

export type PlannedHabit = { id: string; labelKey: string; weight: number };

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
  habits: json<PlannedHabit[]>(),
  createdAt: text,
}).uniqueIndex('uq_plan_owner_date', 'ownerId', 'date');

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

/** One reading imported from a step source; one row per owner, metric, source and source record. */
export const healthSample = table('health_sample', {
  id: text,
  ownerId: text,
  metric: textOf<HealthMetric>(),
  sourceRecordId: text,
  sourceId: text,
  sourceKind: textOf<SourceKind>(),
  sourceName: text,
  sourceVersion: text.orNull,
  startAt: text,
  endAt: text,
  value: real,
  unit: text,
  receivedAt: text,
  timezone: text,
  revision: integer,
  deletedAtSource: flag,
  provenance: text.orNull,
})
  .index('idx_sample_owner_metric', 'ownerId', 'metric', 'startAt')
  .uniqueIndex('uq_sample_source', 'ownerId', 'metric', 'sourceId', 'sourceRecordId');

/** An activity the user entered by hand. */
export const manualActivity = table('manual_activity', {
  id: text,
  ownerId: text,
  type: text,
  startAt: text,
  durationMinutes: integer,
  distanceMeters: real.orNull,
  note: text.orNull,
  mergedWithSampleId: text.orNull,
  createdAt: text,
  revision: integer,
}).index('idx_activity_owner', 'ownerId', 'startAt');

/** One run of a catalogue workout. */
export const workoutSession = table('workout_session', {
  id: text,
  ownerId: text,
  workoutId: text,
  date: text,
  state: text,
  startedAt: text.orNull,
  endedAt: text.orNull,
  accumulatedMs: integer,
  lastResumedAt: text.orNull,
  currentStepIndex: integer,
  plannedUnits: integer,
  completedUnits: integer,
  confirmed: flag,
  planned: flag,
  difficulty: text.orNull,
  discomfortNote: text.orNull,
  sharedToFeed: flag,
  revision: integer,
  createdAt: text,
})
  .index('idx_session_owner_date', 'ownerId', 'date')
  .index('idx_session_owner_state', 'ownerId', 'state');

/** The mark of one step of a workout session (completed or skipped); one row per session and step. */
export const sessionStep = table('session_step', {
  id: text,
  sessionId: text,
  stepIndex: integer,
  exerciseId: text,
  completed: flag,
  skipped: flag,
  at: text,
}).index('idx_step_session', 'sessionId');

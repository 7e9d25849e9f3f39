import { flag, integer, type RowOf, real, table, text } from '../table';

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
}).index('idx_session_owner_date', 'ownerId', 'date');
export type WorkoutSessionRow = RowOf<typeof workoutSession>;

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
export type SessionStepRow = RowOf<typeof sessionStep>;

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
export type ManualActivityRow = RowOf<typeof manualActivity>;

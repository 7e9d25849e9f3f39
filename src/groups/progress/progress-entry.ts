import { ApiError } from '@/api/api-error';
import {
  MAX_DAILY_STEPS,
  MAX_DAILY_WORKOUTS,
  PROGRESS_FIELDS,
  type ProgressEntry,
  ProgressEntrySchema,
} from '@/api/progress-schemas';
import { type DayScore, round2 } from '@/store/scoring';

/** A day before validation: `buildProgressEntry` sends missing or invalid values as unknown. */
export type ProgressDay = { [Field in keyof ProgressEntry]?: unknown };

type Measured = Pick<
  ProgressDay,
  'timezone' | 'steps' | 'activeMinutes' | 'workoutsCompleted' | 'deviceUpdatedAt'
>;

export function snapshotFromDayScore(day: DayScore, measured: Measured = {}): ProgressDay {
  const { date, score, state, persistenceDay: streakDay } = day;
  return { date, score, state, streakDay, engineVersion: null, ...measured };
}

const MOST_MINUTES = 1440;
const MOST_POINTS = 100;

const textOr = (value: unknown, otherwise: string) =>
  typeof value === 'string' && value !== '' ? value : otherwise;

const clamp = (most: number, value: number) => Math.min(most, Math.max(0, value));

function countOf(value: unknown, most: number): number | null {
  return Number.isFinite(value) ? clamp(most, Math.round(Number(value))) : null;
}

const invalidRequest = (fields: string[]) =>
  new ApiError('invalidRequest', undefined, { details: { fields } });

type Defaults = { timezone: string; engineVersion: string; now?: Date };

/** Converts a day into the form that the server accepts. */
export function buildProgressEntry(
  day: ProgressDay,
  { timezone, engineVersion, now = new Date() }: Defaults,
): ProgressEntry {
  const { date } = day;
  if (typeof date !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(date)) {
    throw invalidRequest(['date']);
  }
  const state = ProgressEntrySchema.shape.state.catch('pending').parse(day.state);
  const isScored = state === 'scored' && Number.isFinite(day.score);
  return {
    date,
    timezone: textOr(day.timezone, timezone),
    steps: countOf(day.steps, MAX_DAILY_STEPS),
    activeMinutes: countOf(day.activeMinutes, MOST_MINUTES),
    workoutsCompleted: countOf(day.workoutsCompleted, MAX_DAILY_WORKOUTS),
    score: isScored ? clamp(MOST_POINTS, round2(Number(day.score))) : null,
    state,
    streakDay: day.streakDay === true || day.streakDay === 1,
    engineVersion: textOr(day.engineVersion, engineVersion),
    deviceUpdatedAt: textOr(day.deviceUpdatedAt, now.toISOString()),
  };
}

/** Nothing else may leave the phone. */
const PROGRESS_UPLOAD_FIELDS = PROGRESS_FIELDS;

/** Throws when an entry has any other field. */
export function assertOnlyAllowedFields(entries: readonly object[]): void {
  const fields = entries
    .flatMap((entry) => Object.keys(entry))
    .filter((name) => !PROGRESS_UPLOAD_FIELDS.includes(name));
  if (fields.length > 0) throw invalidRequest([...new Set(fields)]);
}

/*
 * Defines what is uploaded for each day of progress and how the server's answers are read. Uploads
 * are strict: `ProgressEntrySchema` refuses unknown keys and values out of range, and
 * `progressBatch` limits how many days go together. Answers are read leniently, mostly through the
 * optional fields, and their unknown keys are dropped.
 */
import { z } from 'zod';
import { isTimeZone } from '@/store/days';
import { optionalFlag, optionalList, optionalNumber, optionalText } from './fields';

/** The server refuses a day with more. */
export const MAX_DAILY_STEPS = 300_000;
export const MAX_DAILY_WORKOUTS = 50;

/**
 * `as const` keeps the literal names, from which `z.enum` derives the type of `state`.
 */
export const PROGRESS_DAY_STATES = ['scored', 'pending', 'rest', 'no-plan'] as const;

/**
 * Checks the calendar as well as the format: 2026-02-30 is refused.
 */
const day = z.iso.date('נדרש תאריך בפורמט YYYY-MM-DD');

/** The only data of a day that is uploaded. */
export const ProgressEntrySchema = z.strictObject({
  date: day,
  timezone: z.string().min(1).max(64).refine(isTimeZone),
  steps: z.int().min(0).max(MAX_DAILY_STEPS).nullable(),
  activeMinutes: z.int().min(0).max(1440).nullable(),
  workoutsCompleted: z.int().min(0).max(MAX_DAILY_WORKOUTS).nullable(),
  score: z.number().min(0).max(100).nullable(),
  state: z.enum(PROGRESS_DAY_STATES),
  streakDay: z.boolean(),
  engineVersion: z.string().min(1).max(80),
  deviceUpdatedAt: z.string().min(1),
});
export type ProgressEntry = z.output<typeof ProgressEntrySchema>;

/**
 * Derived from the schema, so a field added there appears here too.
 */
export const PROGRESS_FIELDS: readonly string[] = Object.keys(ProgressEntrySchema.shape);

/**
 * An empty list fails, and so does one of 371 days.
 */
export const progressBatch = z.array(ProgressEntrySchema).min(1).max(370);

export const progressPostResult = z.object({
  received: optionalNumber,
  written: optionalNumber,
  skipped: optionalNumber,
  results: optionalList(
    z.object({ date: optionalText, status: optionalText, reason: optionalText }),
  ),
});

/**
 * Each field has to accept being absent: `myProgress` parses `{}` with this when the summary is
 * missing, and a required field would make that throw.
 */
const progressTotals = z.object({
  totalScore: optionalNumber,
  countedDays: optionalNumber,
  activeDays: optionalNumber,
  pendingDays: optionalNumber,
  averageScore: optionalNumber,
  streak: optionalNumber,
  bestStreak: optionalNumber,
});

/** The signed-in user's own days, as stored by the server. */
export const myProgress = z.object({
  from: optionalText,
  to: optionalText,
  days: optionalList(
    z.object({
      date: day,
      steps: optionalNumber,
      activeMinutes: optionalNumber,
      workoutsCompleted: optionalNumber,
      score: optionalNumber,
      state: optionalText,
      streakDay: optionalFlag,
      timezone: optionalText,
      engineVersion: optionalText,
      deviceUpdatedAt: optionalText,
    }),
  ),
  summary: progressTotals.nullish().transform((totals) => totals ?? progressTotals.parse({})),
});

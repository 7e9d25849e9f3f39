import { z } from 'zod';
import { isTimeZone } from '@/store/days';
import { optionalFlag, optionalList, optionalNumber, optionalText } from './fields';

/** A day with more is refused. */
export const MOST_STEPS = 300_000;
export const MOST_WORKOUTS = 50;

const day = z.iso.date('נדרש תאריך בפורמט YYYY-MM-DD');

/** Nothing else of a day may leave the phone. */
export const ProgressEntrySchema = z.strictObject({
  date: day,
  timezone: z.string().min(1).max(64).refine(isTimeZone),
  steps: z.int().min(0).max(MOST_STEPS).nullable(),
  activeMinutes: z.int().min(0).max(1440).nullable(),
  workoutsCompleted: z.int().min(0).max(MOST_WORKOUTS).nullable(),
  score: z.number().min(0).max(100).nullable(),
  state: z.enum(['scored', 'pending', 'rest', 'no-plan']),
  streakDay: z.boolean(),
  engineVersion: z.string().min(1).max(80),
  deviceUpdatedAt: z.string().min(1),
});
export type ProgressEntry = z.output<typeof ProgressEntrySchema>;

export const progressBatch = z.array(ProgressEntrySchema).min(1).max(370);

export const progressPostResult = z.object({
  received: optionalNumber,
  written: optionalNumber,
  skipped: optionalNumber,
  results: optionalList(
    z.object({ date: optionalText, status: optionalText, reason: optionalText }),
  ),
});

const progressTotals = z.object({
  totalScore: optionalNumber,
  countedDays: optionalNumber,
  activeDays: optionalNumber,
  pendingDays: optionalNumber,
  averageScore: optionalNumber,
  streak: optionalNumber,
  bestStreak: optionalNumber,
});

/** What the server knows of the person's own days. */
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

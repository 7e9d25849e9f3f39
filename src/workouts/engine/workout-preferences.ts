import { z } from 'zod';

/** In seconds; none at all is a choice too. */
export const REST_CHOICES = [0, 10, 15, 30] as const;
export const COUNTDOWN_CHOICES = [0, 3, 5] as const;

const workoutPreferences = z.object({
  /** Between two steps. */
  restSeconds: z.literal(REST_CHOICES).catch(15),
  /** Before a step. */
  countdownSeconds: z.literal(COUNTDOWN_CHOICES).catch(3),
  /** A step that is measured in time ends by itself. */
  autoAdvance: z.boolean().catch(true),
  keepAwake: z.boolean().catch(true),
});

/** How one person's workouts run. */
export type WorkoutPreferences = z.infer<typeof workoutPreferences>;

export const DEFAULT_WORKOUT_PREFERENCES = workoutPreferences.parse({});

/** Whatever is missing in the stored record, or is no choice any more, is as it comes. */
export function normalizePreferences(stored: unknown): WorkoutPreferences {
  return workoutPreferences.catch(DEFAULT_WORKOUT_PREFERENCES).parse(stored);
}

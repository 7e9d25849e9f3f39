import { z } from 'zod';

/** In seconds; 0 turns the phase off. */
export const REST_CHOICES = [0, 10, 15, 30] as const;
export const COUNTDOWN_CHOICES = [0, 3, 5] as const;

const workoutPreferences = z.object({
  /** Between two steps. */
  restSeconds: z.literal(REST_CHOICES).catch(15),
  /** Before a step. */
  countdownSeconds: z.literal(COUNTDOWN_CHOICES).catch(3),
  /** Completes timed steps when their time is up. */
  autoAdvance: z.boolean().catch(true),
  keepAwake: z.boolean().catch(true),
});

/** The owner's preferences for all workouts. */
export type WorkoutPreferences = z.infer<typeof workoutPreferences>;

export const DEFAULT_WORKOUT_PREFERENCES = workoutPreferences.parse({});

/** Replaces missing and unknown values by their defaults. */
export function normalizePreferences(stored: unknown): WorkoutPreferences {
  return workoutPreferences.catch(DEFAULT_WORKOUT_PREFERENCES).parse(stored);
}

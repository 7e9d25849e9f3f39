/** In the order of the chips on the screen. */
export const MANUAL_ACTIVITY_TYPES = [
  'walk',
  'run',
  'swim',
  'bike',
  'gym',
  'chairWorkout',
  'other',
] as const;

export type ManualActivityType = (typeof MANUAL_ACTIVITY_TYPES)[number];

/** Reads a stored type; an unknown one becomes "other". */
export function activityTypeOf(stored: string): ManualActivityType {
  return MANUAL_ACTIVITY_TYPES.find((type) => type === stored) ?? 'other';
}

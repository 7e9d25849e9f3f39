/** In the order in which people are offered them. */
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

export function activityTypeOf(stored: string): ManualActivityType {
  return MANUAL_ACTIVITY_TYPES.find((type) => type === stored) ?? 'other';
}

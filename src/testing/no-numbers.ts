import type { SharingSummary } from '@/api/sharing-schemas';

/** The summary of a member who shares nothing. */
export const NO_NUMBERS: SharingSummary = {
  smokingToday: null,
  mealsToday: null,
  stepsToday: null,
  labsCount: null,
  screenTimeMinutesToday: null,
};

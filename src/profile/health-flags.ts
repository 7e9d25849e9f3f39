import type { EligibilityFlag } from './guidance/eligibility-flags';

/** The flags that can be set in the profile, in the order in which they are shown. */
export const HEALTH_FLAGS = [
  'pregnancy',
  'breastfeeding',
  'existingMedicalNutritionPlan',
  'clinicianInstruction',
  'heartFailure',
  'kidneyDisease',
  'dialysis',
  'fluidRestriction',
  'proteinRestriction',
] as const satisfies readonly EligibilityFlag[];

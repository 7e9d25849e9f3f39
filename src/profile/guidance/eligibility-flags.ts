/** Conditions in the profile that can exclude a person from a general rule. */
const ELIGIBILITY_FLAGS = [
  'under18',
  'pregnancy',
  'breastfeeding',
  'fluidRestriction',
  'proteinRestriction',
  'kidneyDisease',
  'dialysis',
  'heartFailure',
  'existingMedicalNutritionPlan',
  'clinicianInstruction',
] as const;

export type EligibilityFlag = (typeof ELIGIBILITY_FLAGS)[number];

/** Picks the eligibility flags out of the profile's flags, which also contain others. */
export function parseEligibilityFlags(stored: unknown): EligibilityFlag[] {
  const listed: unknown[] = Array.isArray(stored) ? stored : [];
  const flags = listed.flatMap((entry) => ELIGIBILITY_FLAGS.filter((flag) => flag === entry));
  return [...new Set(flags)];
}

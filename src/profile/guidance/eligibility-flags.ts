/** Conditions a person may declare that can exclude them from a general rule. */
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

/** The profile keeps other markers in the same list; they take no part in the rules. */
export function parseEligibilityFlags(stored: unknown): EligibilityFlag[] {
  const listed: unknown[] = Array.isArray(stored) ? stored : [];
  const flags = listed.flatMap((entry) => ELIGIBILITY_FLAGS.filter((flag) => flag === entry));
  return [...new Set(flags)];
}

import type { ProfileRow } from '@/store/tables/profile';
import { parseEligibilityFlags } from './eligibility-flags';
import type { RecommendationInput } from './recommendations';

/** Takes the input of the rules from the profile. No screen records personal instructions yet. */
export function recommendationInput(
  ownerId: string,
  profile: ProfileRow | null,
): RecommendationInput {
  const { heightCm, heightMeasuredAt, weightKg, weightMeasuredAt } = profile ?? {};
  return {
    ownerId,
    ageYears: profile?.ageYears ?? null,
    physiologicalSex: profile?.physiologicalSex ?? null,
    height:
      heightCm && heightMeasuredAt ? { valueCm: heightCm, measuredAt: heightMeasuredAt } : null,
    weight:
      weightKg && weightMeasuredAt ? { valueKg: weightKg, measuredAt: weightMeasuredAt } : null,
    activityLevel: profile?.activityLevel ?? null,
    trainingPattern: profile?.trainingPattern ?? null,
    goal: profile?.goal ?? null,
    flags: parseEligibilityFlags(profile?.flags),
    personalInstructions: [],
  };
}

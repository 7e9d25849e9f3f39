import { smokingStatusFromFlags, withSmokingStatus } from '@/profile/smoking-status';
import type { DateKey } from '@/store/days';
import { roundTo } from '@/store/rounding';
import type { ProfileRow } from '@/store/tables/profile';
import { estimateDailyEnergy } from '@/weight/daily-energy';

const USUAL_BMI = 25.3;
const USUAL_KCAL = 2000;
const KCAL_OF_A_KG = 7700;

/**
 * The profile with an answer to everything that was left open. Only smokers see all sections, but
 * children and pregnant women, for instance, are not taken for smokers.
 */
export function completed(profile: ProfileRow, measuredAt: DateKey): ProfileRow {
  const physiologicalSex = profile.physiologicalSex ?? 'female';
  const heightCm = profile.heightCm ?? (physiologicalSex === 'male' ? 176 : 168);
  const maySmoke =
    smokingStatusFromFlags(profile.flags) === 'unspecified' &&
    estimateDailyEnergy(profile).status !== 'outside-scope';
  return {
    ...profile,
    flags: maySmoke ? withSmokingStatus(profile.flags, 'yes') : profile.flags,
    physiologicalSex,
    heightCm,
    heightMeasuredAt: profile.heightMeasuredAt ?? measuredAt,
    weightKg: profile.weightKg ?? roundTo(USUAL_BMI * (heightCm / 100) ** 2, 1),
    weightMeasuredAt: profile.weightMeasuredAt ?? measuredAt,
    ageYears: profile.ageYears ?? 42,
    activityLevel: profile.activityLevel ?? 'moderate',
  };
}

/** What is eaten in a day, and the weight lost by it. Only those who may lose some eat too little. */
export function appetiteOf(profile: ProfileRow): { kcal: number; lostKg: number } {
  const energy = estimateDailyEnergy(profile);
  if (energy.status !== 'ready') return { kcal: USUAL_KCAL, lostKg: 0 };
  const lostKg = energy.gradualLossHighKcal && profile.goal === 'habits' ? 0.05 : 0;
  return { kcal: energy.maintenanceKcal - lostKg * KCAL_OF_A_KG, lostKg };
}

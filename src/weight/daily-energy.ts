import type { ProfileRow } from '@/store/tables/profile';
import { isBodyWeight } from '@/store/weight';

/** In kcal a day, rounded to 50: the equation knows no better. */
type DailyEnergyEstimate =
  | { status: 'missing-details' }
  | { status: 'outside-scope' }
  | {
      status: 'ready';
      maintenanceKcal: number;
      /** Null for whoever is thin, or would have to eat too little. */
      gradualLoss: { lowKcal: number; highKcal: number } | null;
    };

type Person = Pick<
  ProfileRow,
  'weightKg' | 'heightCm' | 'ageYears' | 'physiologicalSex' | 'activityLevel' | 'flags'
>;

const ACTIVITY = new Map([
  ['sedentary', 1.4],
  ['low', 1.5],
  ['moderate', 1.6],
  ['high', 1.8],
]);

/** What the equation adds, and the least that may be advised without a professional. */
const SEXES = new Map([
  ['female', { resting: -161, leastKcal: 1200 }],
  ['male', { resting: 5, leastKcal: 1500 }],
]);

/** A general equation does not hold for them. */
const EXCLUDING = [
  'pregnancy',
  'breastfeeding',
  'under18',
  'heartFailure',
  'kidneyDisease',
  'dialysis',
  'existingMedicalNutritionPlan',
  'clinicianInstruction',
];

const LEAST_MAINTENANCE_KCAL = 1200;
const LEAST_HEALTHY_BMI = 18.5;

/** The resting energy of Mifflin and St Jeor, times how much somebody moves. */
export function estimateDailyEnergy(person: Person | null): DailyEnergyEstimate {
  if (!person) return { status: 'missing-details' };
  const { weightKg, heightCm, ageYears, flags } = person;
  const isOfOtherAge = ageYears !== null && (ageYears < 19 || ageYears > 78);
  if (isOfOtherAge || flags?.some((flag) => EXCLUDING.includes(flag))) {
    return { status: 'outside-scope' };
  }

  const sex = SEXES.get(person.physiologicalSex ?? '');
  const activity = ACTIVITY.get(person.activityLevel ?? '');
  const isPlausible =
    weightKg && heightCm && isBodyWeight(weightKg) && heightCm >= 100 && heightCm <= 250;
  if (!sex || !activity || !isPlausible || !ageYears) return { status: 'missing-details' };

  const resting = 10 * weightKg + 6.25 * heightCm - 5 * ageYears + sex.resting;
  const maintenanceKcal = Math.round((resting * activity) / 50) * 50;
  if (maintenanceKcal < LEAST_MAINTENANCE_KCAL) return { status: 'outside-scope' };

  const bmi = weightKg / (heightCm / 100) ** 2;
  const lowKcal = maintenanceKcal - 500;
  const mayLose = bmi >= LEAST_HEALTHY_BMI && lowKcal >= sex.leastKcal;
  return {
    status: 'ready',
    maintenanceKcal,
    gradualLoss: mayLose ? { lowKcal, highKcal: maintenanceKcal - 300 } : null,
  };
}

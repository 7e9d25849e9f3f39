import type { ProfileRow } from '@/store/tables/profile';
import { isBodyWeight } from '@/store/weight';

/** In kcal per day, rounded to 50, since the equation is not more precise. */
type DailyEnergyEstimate =
  | { status: 'missing-details' }
  | { status: 'outside-scope' }
  | {
      status: 'ready';
      maintenanceKcal: number;
      /** The intake for gradual weight loss. Null if underweight, or if it would be too low. */
      gradualLossLowKcal: number | null;
      gradualLossHighKcal: number | null;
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

/** The equation's constant, and the lowest intake to suggest without professional advice. */
const SEXES = new Map([
  ['female', { resting: -161, minKcal: 1200 }],
  ['male', { resting: 5, minKcal: 1500 }],
]);

/** Profile flags for which the general equation is not valid. */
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

const MIN_MAINTENANCE_KCAL = 1200;
const MIN_HEALTHY_BMI = 18.5;

/** The Mifflin-St Jeor equation for resting energy, times an activity factor. */
export function estimateDailyEnergy(person: Person | null): DailyEnergyEstimate {
  if (!person) return { status: 'missing-details' };
  const { weightKg, heightCm, ageYears, flags } = person;
  const isOutsideAgeRange = ageYears !== null && (ageYears < 19 || ageYears > 78);
  if (isOutsideAgeRange || flags?.some((flag) => EXCLUDING.includes(flag))) {
    return { status: 'outside-scope' };
  }

  const sex = SEXES.get(person.physiologicalSex ?? '');
  const activity = ACTIVITY.get(person.activityLevel ?? '');
  const isPlausible =
    weightKg && heightCm && isBodyWeight(weightKg) && heightCm >= 100 && heightCm <= 250;
  if (!sex || !activity || !isPlausible || !ageYears) return { status: 'missing-details' };

  const resting = 10 * weightKg + 6.25 * heightCm - 5 * ageYears + sex.resting;
  const maintenanceKcal = Math.round((resting * activity) / 50) * 50;
  if (maintenanceKcal < MIN_MAINTENANCE_KCAL) return { status: 'outside-scope' };

  const bmi = weightKg / (heightCm / 100) ** 2;
  const lowKcal = maintenanceKcal - 500;
  const mayLose = bmi >= MIN_HEALTHY_BMI && lowKcal >= sex.minKcal;
  return {
    status: 'ready',
    maintenanceKcal,
    gradualLossLowKcal: mayLose ? lowKcal : null,
    gradualLossHighKcal: mayLose ? maintenanceKcal - 300 : null,
  };
}

import type { Database } from '@/platform/database/types';
import { isSmoker } from '@/profile/smoking-status';
import { resolveStepsTarget } from '@/steps/steps-target';
import { newDayPlan } from '@/store/day-plans';
import { addDays, type DateKey, dateKeyOf, rangeDays, startOfZonedDay } from '@/store/days';
import { getActiveGoals, manualGoal, ownGoal } from '@/store/goals';
import { roundTo } from '@/store/rounding';
import { SqliteStore } from '@/store/sqlite-store';
import { insertions, statementsOf } from '@/store/statements';
import type { ProfileRow } from '@/store/tables/profile';
import type { Change } from '@/store/types';
import type { TestChange } from '@/testing/stores';
import { estimateDailyEnergy } from '@/weight/daily-energy';
import { plannedWorkoutOf } from '@/workouts/daily-workout';
import { bloodTests, weighingsOf, workoutOf } from './body';
import { type LivedDay, livedDay } from './days';
import { mealsOf, ownFoods } from './food';
import { cigarettesOf, dosesOf, drinksOf, medicineCabinet, ticksOf } from './habits';
import { nightOf } from './nights';

/** Nights with data for every minute. Earlier ones would take long to generate. */
export const MEASURED_NIGHTS = 61;

const USUAL_BMI = 25.3;
const USUAL_KCAL = 2000;
const KCAL_OF_A_KG = 7700;
const USUAL_WATER_ML = 2000;

/** The profile with an answer to everything that was left open. */
function completed(profile: ProfileRow, measuredAt: DateKey): ProfileRow {
  const physiologicalSex = profile.physiologicalSex ?? 'female';
  const heightCm = profile.heightCm ?? (physiologicalSex === 'male' ? 176 : 168);
  return {
    ...profile,
    physiologicalSex,
    heightCm,
    heightMeasuredAt: profile.heightMeasuredAt ?? measuredAt,
    weightKg: profile.weightKg ?? roundTo(USUAL_BMI * (heightCm / 100) ** 2, 1),
    weightMeasuredAt: profile.weightMeasuredAt ?? measuredAt,
    ageYears: profile.ageYears ?? 42,
    activityLevel: profile.activityLevel ?? 'moderate',
  };
}

type DailyTable =
  | 'meal'
  | 'beverage_entry'
  | 'supplement_log'
  | 'cigarette_entry'
  | 'habit_log'
  | 'workout_session';

/**
 * Fills the record of an owner with so many days up to an instant, as if the application had been
 * used on each of them. What is there stays, so this can be repeated. Steps are left to the phone.
 * Returns false if the owner has no profile yet.
 */
export async function liveThrough(
  record: Database,
  ownerId: string,
  until: Date,
  length: number,
): Promise<boolean> {
  const store = new SqliteStore({ open: async () => record });
  await store.init();
  const known = await store.get('profile', ownerId);
  if (!known) return false;

  const owner = { ownerId, timeZone: known.timezone };
  const today = dateKeyOf(until, owner.timeZone);
  const firstDay = addDays(today, 1 - length);
  const days = rangeDays(firstDay, today).map((date) => livedDay(owner, date));
  const now = until.toISOString();
  const mornings = days.filter(({ at }) => at(7) <= now);
  const profile = completed(known, mornings.at(-1)?.date ?? today);
  // The days before it have no score.
  const joinedAt = startOfZonedDay(firstDay, owner.timeZone).toISOString();
  if (joinedAt < profile.createdAt) profile.createdAt = joinedAt;

  /** Leaves out what is still to come, and days on which the owner has made entries. */
  async function daily<Row extends { at: string }>(
    table: DailyTable,
    rowsOf: (day: LivedDay) => readonly Row[],
  ) {
    const stored = await store.all(table, { where: { ownerId }, columns: ['id', 'date'] });
    // Only generated ids contain their date.
    const entered = new Set(stored.flatMap(({ id, date }) => (id.includes(date) ? [] : date)));
    return days
      .filter(({ date }) => !entered.has(date))
      .flatMap(rowsOf)
      .filter(({ at }) => at <= now);
  }

  const goals = await getActiveGoals(store, ownerId);
  const energy = estimateDailyEnergy(profile);
  const neededKcal = energy.status === 'ready' ? energy.maintenanceKcal : USUAL_KCAL;
  const mayLose = energy.status === 'ready' && energy.gradualLossHighKcal !== null;
  const dailyLossKg = mayLose && profile.goal === 'habits' ? 0.05 : 0;
  const kcal = neededKcal - dailyLossKg * KCAL_OF_A_KG;
  const ownWaterMl = ownGoal(goals, 'water');
  const waterMl = ownWaterMl ?? USUAL_WATER_ML;
  const since = dateKeyOf(new Date(profile.createdAt), owner.timeZone);
  const cabinet = await store.all('supplement', { where: { ownerId } });
  const taken = (id: string) =>
    cabinet.length === 0 || cabinet.some((one) => one.id === id && one.active);
  const weights = await store.all('body_measurement', { where: { ownerId, kind: 'weight' } });
  const weighings = weighingsOf(mornings, weights, profile, dailyLossKg);
  const latest = weighings.at(-1);
  if (latest && latest.measuredAt > (profile.weightMeasuredAt ?? '')) {
    profile.weightKg = latest.value;
    profile.weightMeasuredAt = latest.measuredAt;
  }
  const slept = await store.all('sleep_night', { where: { ownerId }, columns: ['date'] });
  const nights = mornings
    .slice(-MEASURED_NIGHTS)
    .filter(({ date }) => !slept.some((night) => night.date === date))
    .map(nightOf);
  const meals = await daily('meal', (day) => mealsOf(day, kcal));
  const options = { stepsTarget: resolveStepsTarget(goals).value };

  const changes: TestChange[] = [
    { into: 'meal', rows: meals },
    { into: 'meal_item', rows: meals.flatMap(({ items }) => items) },
    ...ownFoods(days, owner),
    {
      into: 'beverage_entry',
      rows: await daily('beverage_entry', (day) => drinksOf(day, waterMl)),
    },
    ...(cabinet.length === 0 ? medicineCabinet(owner, joinedAt) : []),
    {
      into: 'supplement_log',
      rows: (await daily('supplement_log', dosesOf)).filter(({ supplementId }) =>
        taken(supplementId),
      ),
    },
    {
      into: 'cigarette_entry',
      rows: isSmoker(profile)
        ? await daily('cigarette_entry', (day) => cigarettesOf(day, since))
        : [],
    },
    { into: 'habit_log', rows: await daily('habit_log', ticksOf) },
    { into: 'workout_session', rows: await daily('workout_session', workoutOf) },
    {
      into: 'day_plan',
      rows: days.map(({ date }) =>
        newDayPlan(ownerId, date, { ...options, workoutId: plannedWorkoutOf(ownerId, date) }),
      ),
    },
    {
      into: 'goal_version',
      rows: ownWaterMl
        ? []
        : [
            {
              id: `water-goal-${ownerId}`,
              ...manualGoal({ ownerId, domain: 'water', value: waterMl, unit: 'ml' }, joinedAt),
            },
          ],
    },
    { into: 'body_measurement', rows: weighings },
    { into: 'lab_result', rows: bloodTests(owner, today, 3) },
    { into: 'sleep_night', rows: nights.flatMap(({ night }) => night ?? []) },
    { into: 'night_sound', rows: nights.flatMap(({ sounds }) => sounds) },
  ];
  const additions = (changes as Change[]).flatMap(statementsOf).map(({ text, params }) => ({
    text: text.replace('OR REPLACE', 'OR IGNORE'),
    params,
  }));
  await record.batch([...additions, ...insertions('profile', [profile])]);
  return true;
}

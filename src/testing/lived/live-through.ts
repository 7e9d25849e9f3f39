/*
 * Completes an owner's record up to an instant. It reads what is stored, generates each kind of
 * entry for the days, filters out what is still to come or already there, and writes the rest with
 * the changed profile in one batch. Since generated entries depend only on owner, date and what
 * was stored, a later run can add the evening to a day that was begun in the morning. Steps come
 * last, through their own import.
 */
import type { Database } from '@/platform/database/types';
import { isSmoker } from '@/profile/smoking-status';
import { resolveStepsTarget } from '@/steps/steps-target';
import { newDayPlan } from '@/store/day-plans';
import { addDays, dateKeyOf, rangeDays, startOfZonedDay } from '@/store/days';
import { getActiveGoals, manualGoal, ownGoal } from '@/store/goals';
import { readRecord } from '@/store/records';
import { storedSettings } from '@/store/settings';
import { SqliteStore } from '@/store/sqlite-store';
import { insertions, statementsOf } from '@/store/statements';
import type { Change } from '@/store/types';
import { importSamples } from '@/testing/samples';
import type { TestChange } from '@/testing/stores';
import { plannedWorkoutOf } from '@/workouts/daily-workout';
import { bloodTests, stepSamples, weighingsOf, workoutOf } from './body';
import { type LivedDay, livedDay } from './days';
import { mealsOf, ownFoods } from './food';
import { cigarettesOf, dosesOf, drinksOf, medicineCabinet, ticksOf } from './habits';
import { nightOf } from './nights';
import { appetiteOf, completed } from './person';

/** Nights with data for every minute. Earlier ones would take long to generate. */
export const MEASURED_NIGHTS = 61;

/**
 * Used for owners who haven't set a water goal; it then becomes their stored goal too.
 */
const USUAL_WATER_ML = 2000;

/**
 * Tables whose rows carry a date and an instant, so that daily can fill them day by day.
 */
type DailyTable =
  | 'meal'
  | 'beverage_entry'
  | 'supplement_log'
  | 'cigarette_entry'
  | 'habit_log'
  | 'workout_session';

/**
 * Fills the record of an owner with so many days up to an instant, as if the application had been
 * used on each of them. What is there stays, so this can be repeated. Steps are left to the phone,
 * as far as it knows them. Returns false if the owner has no profile yet.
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
  // Today is one of the days: a length of 3 begins two days ago.
  const firstDay = addDays(today, 1 - length);
  const days = rangeDays(firstDay, today).map((date) => livedDay(owner, date));
  const now = until.toISOString();
  // Instants in this format compare as text in order of time. Before 07:00 today is among the days
  // but not the mornings, so it has no weighing and no night yet.
  const mornings = days.filter(({ at }) => at(7) <= now);
  const profile = completed(known, mornings.at(-1)?.date ?? today);
  // The days before it have no score.
  const joinedAt = startOfZonedDay(firstDay, owner.timeZone).toISOString();
  // The profile is adjusted here and again with the weight below, and is written only at the end.
  if (joinedAt < profile.createdAt) profile.createdAt = joinedAt;

  /**
   * Leaves out what is still to come, days on which the owner has made entries, and what is stored:
   * the items that were removed from a meal would return.
   */
  async function daily<Row extends { id: string; at: string }>(
    table: DailyTable,
    rowsOf: (day: LivedDay) => readonly Row[],
  ) {
    // A single entry by the owner excludes its whole day. Generated rows exclude only themselves:
    // if breakfast was stored at noon, a run in the evening leaves it out and adds dinner.
    const stored = await store.all(table, { where: { ownerId }, columns: ['id', 'date'] });
    // Only generated ids contain their date.
    const entered = new Set(stored.flatMap(({ id, date }) => (id.includes(date) ? [] : date)));
    const ids = new Set(stored.map(({ id }) => id));
    return days
      .filter(({ date }) => !entered.has(date))
      .flatMap(rowsOf)
      .filter(({ id, at }) => at <= now && !ids.has(id));
  }

  const { kcal, lostKg } = appetiteOf(profile);
  const weights = await store.all('body_measurement', { where: { ownerId, kind: 'weight' } });
  const weighings = weighingsOf(mornings, weights, profile, lostKg);
  const latest = weighings.at(-1);
  // The profile follows the newest generated weighing, but never goes back behind a later weight
  // of its own.
  if (latest && latest.measuredAt > (profile.weightMeasuredAt ?? '')) {
    profile.weightKg = latest.value;
    profile.weightMeasuredAt = latest.measuredAt;
  }

  const goals = await getActiveGoals(store, ownerId);
  const stepsTarget = resolveStepsTarget(goals).value;
  const ownWaterMl = ownGoal(goals, 'water');
  const waterMl = ownWaterMl ?? USUAL_WATER_ML;
  const waterGoal = manualGoal({ ownerId, domain: 'water', value: waterMl, unit: 'ml' }, joinedAt);

  const since = dateKeyOf(new Date(profile.createdAt), owner.timeZone);
  const medicines = await store.all('supplement', { where: { ownerId } });
  // Without medicines the cabinet is added below, so all its doses count. Otherwise only doses of
  // active medicines with a matching id remain, and none are made up for those the owner added.
  const isTaken = ({ supplementId }: { supplementId: string }) =>
    medicines.length === 0 || medicines.some(({ id, active }) => active && id === supplementId);
  const slept = await store.all('sleep_night', { where: { ownerId }, columns: ['date'] });
  // Limited to the latest mornings before stored nights are taken out, so repeated runs don't
  // reach further back.
  const nights = mornings
    .slice(-MEASURED_NIGHTS)
    .filter(({ date }) => !slept.some((night) => night.date === date))
    .map(nightOf);
  const meals = await daily('meal', (day) => mealsOf(day, kcal));
  const drinks = await daily('beverage_entry', (day) => drinksOf(day, waterMl));
  const doses = (await daily('supplement_log', dosesOf)).filter(isTaken);
  const smokeFree = await store.all('smoke_free_day', { where: { ownerId } });
  // Generated for everybody; the list of changes drops them if the completed profile isn't a
  // smoker's.
  const cigarettes = await daily('cigarette_entry', (day) =>
    smokeFree.some(({ date }) => date === day.date) ? [] : cigarettesOf(day, since),
  );
  // Made for all days, including those that have a plan; the insertion below ignores the latter.
  const plans = days.map(({ date }) =>
    newDayPlan(ownerId, date, { stepsTarget, workoutId: plannedWorkoutOf(ownerId, date) }),
  );
  const hasBloodTests = (await store.count('lab_result', { ownerId })) > 0;

  // Goal, medicines and blood tests are added only if the owner has none, as their rows aren't
  // checked day by day.
  const changes: TestChange[] = [
    { into: 'body_measurement', rows: weighings },
    {
      into: 'goal_version',
      rows: ownWaterMl ? [] : [{ id: `water-goal-${ownerId}`, ...waterGoal }],
    },
    { into: 'meal', rows: meals },
    { into: 'meal_item', rows: meals.flatMap(({ items }) => items) },
    ...ownFoods(days, owner),
    { into: 'beverage_entry', rows: drinks },
    ...(medicines.length === 0 ? medicineCabinet(owner, joinedAt) : []),
    { into: 'supplement_log', rows: doses },
    { into: 'cigarette_entry', rows: isSmoker(profile) ? cigarettes : [] },
    { into: 'day_plan', rows: plans },
    { into: 'habit_log', rows: await daily('habit_log', ticksOf) },
    { into: 'workout_session', rows: await daily('workout_session', workoutOf) },
    { into: 'lab_result', rows: hasBloodTests ? [] : bloodTests(owner, today, length) },
    { into: 'sleep_night', rows: nights.flatMap(({ night }) => night ?? []) },
    { into: 'night_sound', rows: nights.flatMap(({ sounds }) => sounds) },
  ];
  // Rows whose key is already stored are kept as they are instead of being overwritten.
  const additions = (changes as Change[]).flatMap(statementsOf).map(({ text, params }) => ({
    text: text.replace('OR REPLACE', 'OR IGNORE'),
    params,
  }));
  // The profile's statement isn't rewritten like the others, because its new weight and dates have
  // to reach the stored row.
  await record.batch([...additions, ...insertions('profile', [profile])]);

  // The phone's own counter has no steps from before it was switched on.
  const settings = await readRecord(store, storedSettings);
  if (settings?.androidStepSourceByOwner?.[ownerId] === 'phone') {
    // Today is left out, since its steps come from the phone.
    const steps = days.slice(0, -1).flatMap((day) => stepSamples(day));
    await importSamples(store, steps, owner.timeZone);
  }
  return true;
}

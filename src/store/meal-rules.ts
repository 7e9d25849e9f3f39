import { DEFAULT_TIMEZONE, dateKeyOf, isCalendarDay } from './days';
import { MEAL_DATA_SOURCES, MEAL_SHARE_MODES, MEAL_SLOTS, MEAL_UNITS } from './enums';
import { NUTRIENT_NAMES, NUTRIENTS } from './nutrients';
import type { MealItemRow } from './tables/meals';

export class MealUpdateError extends Error {
  override readonly name = 'MealUpdateError';

  constructor(
    readonly code: 'invalid' | 'not-found' | 'conflict',
    message: string,
  ) {
    super(message);
  }
}

/** Limits of a meal and its items. Those of nutrients are in `NUTRIENTS`. */
export const MEAL_LIMITS = {
  items: 20,
  titleLength: 120,
  nameLength: 80,
  databaseIdLength: 240,
  amount: 5000,
} as const;

/** Whether amounts in the unit are weights or volumes, not counts. */
export const isMeasured = (unit: string) => unit === 'g' || unit === 'ml';

/** The unit whose amounts mean as much food: a millilitre counts as a gram. */
export const measureOf = (unit: string) => (unit === 'ml' ? 'g' : unit);

type Drink = { isBeverage: boolean | 0 | 1; unit: string; amount: number };

/** A drink in ml counts as water. */
export const waterOfDrink = ({ isBeverage, unit, amount }: Drink) =>
  isBeverage && unit === 'ml' ? amount : null;

/** Items with an id are stored already, those without are new. */
export type MealItemInput = Omit<MealItemRow, 'id' | 'mealId'> & { id?: string };

function check(holds: boolean, what: string): void {
  if (!holds) throw new MealUpdateError('invalid', `Invalid ${what}`);
}

const isText = (value: unknown, min: number, max: number) =>
  typeof value === 'string' && value.length >= min && value.length <= max;

const isOneOf = (words: readonly unknown[], value: unknown) => words.includes(value);

const isUpTo = (max: number, value: number) => Number.isFinite(value) && value >= 0 && value <= max;

/** Null means unknown; undefined is an error. */
const isUnknownOrUpTo = (max: number, value: number | null) => value === null || isUpTo(max, value);

export function validateMealEditItem(item: MealItemInput): void {
  check(item.id === undefined || isText(item.id, 1, 180), 'meal item id');
  check(
    typeof item.name === 'string' && isText(item.name.trim(), 1, MEAL_LIMITS.nameLength),
    'meal item name',
  );
  check(item.amount !== 0 && isUpTo(MEAL_LIMITS.amount, item.amount), 'meal item amount');
  check(isOneOf(MEAL_UNITS, item.unit), 'meal item unit');
  for (const name of NUTRIENT_NAMES) {
    const { id, most } = NUTRIENTS[name];
    check(isUnknownOrUpTo(most, item[name]), `meal item ${id}`);
  }
  check(isUnknownOrUpTo(MEAL_LIMITS.amount, item.waterMl), 'meal item water');
  check(isOneOf(MEAL_DATA_SOURCES, item.dataSource), 'meal item source');
  check(
    item.databaseId === null || isText(item.databaseId, 0, MEAL_LIMITS.databaseIdLength),
    'meal database id',
  );
  check(isOneOf([0, 1], item.isBeverage), 'meal beverage flag');
  check(isOneOf([0, 1], item.edited), 'meal edited flag');
}

export function validateMealDate(
  date: string,
  timeZone: string | undefined = DEFAULT_TIMEZONE,
  now = new Date(),
): void {
  check(isCalendarDay(date), 'meal date');
  if (date > dateKeyOf(now, timeZone)) throw new MealUpdateError('invalid', 'Future meal date');
}

type ConfirmedMeal = { title: string; shareMode: string; items: readonly MealItemInput[] };

const checkTitle = (title: string) =>
  check(isText(title.trim(), 1, MEAL_LIMITS.titleLength), 'meal title');

const checkShareMode = (mode: string) => check(isOneOf(MEAL_SHARE_MODES, mode), 'meal share mode');

const checkItemCount = (items: readonly MealItemInput[]) =>
  check(items.length >= 1 && items.length <= MEAL_LIMITS.items, 'meal item count');

export function validateNewMeal(
  meal: ConfirmedMeal & { slot: string; date: string; timezone: string },
  now: Date,
): void {
  checkTitle(meal.title);
  check(isOneOf(MEAL_SLOTS, meal.slot), 'meal slot');
  checkShareMode(meal.shareMode);
  checkItemCount(meal.items);
  for (const item of meal.items) {
    if (item.id !== undefined)
      throw new MealUpdateError('invalid', 'New meal items cannot supply ids');
    validateMealEditItem(item);
  }
  validateMealDate(meal.date, meal.timezone, now);
}

export function validateMealEdit(meal: ConfirmedMeal & { expectedRevision: number }): void {
  checkTitle(meal.title);
  checkShareMode(meal.shareMode);
  check(Number.isInteger(meal.expectedRevision) && meal.expectedRevision >= 1, 'meal revision');
  checkItemCount(meal.items);
  meal.items.forEach(validateMealEditItem);
  const ids = meal.items.flatMap(({ id }) => id ?? []);
  if (new Set(ids).size < ids.length) {
    throw new MealUpdateError('invalid', 'Duplicate meal item id');
  }
}

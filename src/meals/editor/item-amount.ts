import type { MealUnit } from '@/store/enums';
import { isMeasured, MEAL_LIMITS, type MealItemInput, measureOf } from '@/store/meal-rules';
import { type Nutrient, type Nutrition, nutritionOf, scaleMealNutrition } from '@/store/nutrients';
import { roundTo } from '@/store/rounding';
import { isMealAmount, parseMealDecimalDraft } from '../amounts';
import type { MealItemDraft } from './editable-item';

/** How much there is of a food, in every unit in which that is known. */
type Food = {
  /** Before rounding. */
  nutrition: Nutrition & Pick<MealItemInput, 'waterMl'>;
  /** The amounts that have this nutrition, by measure: `{ g: 300, portion: 1 }`. */
  amounts: Readonly<Record<string, number>>;
  /** How many times as much there is now. */
  factor: number;
};

export type ItemAmount = {
  /** Set by the first change. */
  food?: Food;
  /** The last number, if it may be for the next unit: people type "1", and then choose "portion". */
  typed?: {
    text: string;
    before: Food;
    /** The food if the number isn't for the next unit. */
    after: Food;
  };
};

const foodOf = (item: MealItemDraft): Food =>
  item.food ?? {
    nutrition: { ...nutritionOf((name) => item[name]), waterMl: item.waterMl },
    amounts: { [measureOf(item.unit)]: item.amount },
    factor: 1,
  };

/** Scales the food to an amount. In a new unit, the amount tells how much the food is. */
function withAmount(food: Food, amount: number, unit: string): Food {
  const { amounts, factor } = food;
  const measure = measureOf(unit);
  const known = amounts[measure];
  return known
    ? { ...food, factor: amount / known }
    : { ...food, amounts: { ...amounts, [measure]: amount / factor } };
}

/** Whether people would say this number in this unit: 180 g, but not 180 pieces. */
const isLikely = (amount: number, unit: string) =>
  isMeasured(unit) ? amount >= 10 : amount < (unit === 'piece' ? 50 : 20);

function withFood(item: MealItemDraft, food: Food, typed?: ItemAmount['typed']): MealItemDraft {
  const next = { ...item, food, typed, edited: 1 } as const;
  const { nutrition, factor } = food;
  // What isn't scaled isn't rounded either.
  if (factor === foodOf(item).factor) return next;
  const waterMl = nutrition.waterMl && roundTo(nutrition.waterMl * factor, 1);
  return {
    ...next,
    ...scaleMealNutrition(nutrition, factor),
    waterMl: waterMl && Math.min(MEAL_LIMITS.amount, waterMl),
  };
}

export function setTypedAmount(item: MealItemDraft, amount: number, text: string): MealItemDraft {
  const { typed, unit } = item;
  // The same number again, perhaps after a wrong unit.
  if (typed && amount === item.amount) return item;
  const before = typed?.after ?? foodOf(item);
  const food = withAmount(before, amount, unit);
  const after = isLikely(amount, unit) ? food : { ...food, factor: before.factor };
  // It only told how much the food is in this unit, and isn't for the next one.
  const isSettled = after === food && after.factor === before.factor;
  return withFood({ ...item, amount }, food, isSettled ? undefined : { text, before, after });
}

/** Sets the amount after a press of plus or minus. */
export function setSteppedAmount(item: MealItemDraft, amount: number): MealItemDraft {
  const { unit } = item;
  const food = foodOf(item);
  // 1 portion is also 1 piece, unless a typed number told otherwise.
  const isKnown = Object.keys(food.amounts).some((known) => isMeasured(known) === isMeasured(unit));
  // In a new unit, more presses may follow until the number is right.
  if (!isKnown) return { ...item, amount, edited: 1 };
  const shown = withAmount(food, item.amount, unit);
  return withFood({ ...item, amount }, withAmount(shown, amount, unit));
}

export function setItemNutrient(
  item: MealItemDraft,
  name: Nutrient,
  value: number | null,
): MealItemDraft {
  const { amount, unit } = item;
  const known = foodOf(item);
  const food = isLikely(amount, unit) ? withAmount(known, amount, unit) : known;
  const nutrition = { ...food.nutrition, [name]: value && value / food.factor };
  return { ...item, [name]: value, food: { ...food, nutrition }, typed: undefined, edited: 1 };
}

/** Changes the unit of the same food. */
export function setItemUnit(item: MealItemDraft, unit: MealUnit): MealItemDraft {
  const next = { ...item, unit, edited: 1 } as const;
  if (measureOf(unit) === measureOf(item.unit)) return next;
  const { typed } = item;
  const number = typed ? parseMealDecimalDraft(typed.text, !isMeasured(unit)) : null;
  if (typed && isMealAmount(number) && isLikely(number, unit)) {
    return setTypedAmount(withFood(next, typed.before), number, typed.text);
  }
  const food = typed?.after ?? foodOf(item);
  const amount = roundTo((food.amounts[measureOf(unit)] ?? 0) * food.factor, 3);
  if (amount) return withFood({ ...next, amount }, food);
  // "5" and then "g" may mean 5 g all the same, unless another number follows.
  return withFood(next, typed?.before ?? food, typed);
}

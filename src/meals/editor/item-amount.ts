import type { MealUnit } from '@/store/enums';
import { isMeasured, MEAL_LIMITS, type MealItemInput, measureOf } from '@/store/meal-rules';
import { type Nutrient, type Nutrition, nutritionOf, scaleMealNutrition } from '@/store/nutrients';
import { roundTo } from '@/store/rounding';
import { isMealAmount, parseMealDecimalDraft } from '../amounts';

/**
 * A food as a number of helpings. As it comes, it is one. A unit only says how much a helping is:
 * 300 g and 1 portion are the same food.
 */
type Helpings = {
  /** What one has, before rounding. */
  one: Nutrition & Pick<MealItemInput, 'waterMl'>;
  count: number;
  /** How much one is, by unit, as far as an amount has told it. */
  sizes: Readonly<Record<string, number>>;
  /** The amount, if it was typed last and may be for the next unit, and the food before it. */
  typed?: { text: string; before: Helpings };
  /** If that number fits neither unit for sure: the count that it gave, for the next amount. */
  nextCount?: number;
};

export type ScalableItem = MealItemInput & { scaling?: Helpings };

const helpingsOf = (item: ScalableItem): Helpings =>
  item.scaling ?? {
    one: { ...nutritionOf((name) => item[name]), waterMl: item.waterMl },
    count: 1,
    sizes: { [measureOf(item.unit)]: item.amount },
  };

function withHelpings<Item extends ScalableItem>(item: Item, scaling: Helpings): Item {
  const { one, count } = scaling;
  const waterMl = one.waterMl && Math.min(MEAL_LIMITS.amount, roundTo(one.waterMl * count, 1));
  return { ...item, ...scaleMealNutrition(one, count), waterMl, scaling, edited: 1 };
}

/** Whether people would say this number in this unit: 180 g, but not 180 pieces. */
const isLikely = (amount: number, unit: string) =>
  isMeasured(unit) ? amount >= 10 : amount < (unit === 'piece' ? 50 : 20);

/** Sets the amount, and scales the nutrients with it. `text` is given if it was typed. */
export function scaleItemAmount<Item extends ScalableItem>(
  item: Item,
  amount: number,
  text?: string,
): Item {
  const { typed: _, nextCount, ...food } = helpingsOf(item);
  const measure = measureOf(item.unit);
  const size = food.sizes[measure];
  // More presses may follow until the number is right for a new unit.
  if (!size && text === undefined) {
    return { ...item, amount, scaling: { ...food, nextCount }, edited: 1 };
  }
  const before = { ...food, count: nextCount ?? food.count };
  const change = size
    ? { count: amount / size }
    : { sizes: { ...food.sizes, [measure]: amount / before.count } };
  const typedNow = text === undefined ? undefined : { text, before };
  return withHelpings({ ...item, amount }, { ...before, ...change, typed: typedNow });
}

export function setItemNutrient<Item extends ScalableItem>(
  item: Item,
  name: Nutrient,
  value: number | null,
): Item {
  const { one, count, sizes } = helpingsOf(item);
  const { amount, unit } = item;
  return {
    ...item,
    [name]: value,
    scaling: {
      one: { ...one, [name]: value && value / count },
      count,
      sizes: isLikely(amount, unit) ? { [measureOf(unit)]: amount / count, ...sizes } : sizes,
    },
    edited: 1,
  };
}

/** Changes the unit of the same food. A number typed before it may be meant for the new unit. */
export function setItemUnit<Item extends ScalableItem>(item: Item, unit: MealUnit): Item {
  const { typed, nextCount, ...food } = helpingsOf(item);
  const count = nextCount ?? food.count;
  const number = typed ? parseMealDecimalDraft(typed.text, !isMeasured(unit)) : null;
  const amount = isMealAmount(number) ? number : item.amount;
  const hasChanged = typed !== undefined && typed.before.count !== count;
  if (typed && isLikely(amount, unit) && (hasChanged || !isLikely(item.amount, item.unit))) {
    return scaleItemAmount({ ...item, unit, scaling: typed.before }, amount, typed.text);
  }
  const size = food.sizes[measureOf(unit)];
  const next = { ...item, amount: size ? roundTo(size * count, 3) : amount, unit };
  if (size && nextCount) return withHelpings(next, { ...food, count });
  if (size || !hasChanged) return { ...next, scaling: { ...food, nextCount }, edited: 1 };
  return withHelpings(next, { ...food, typed, count: typed.before.count, nextCount: count });
}

import type { MealUnit } from '@/store/enums';
import { isMeasured, isSameMeasure, type MealItemInput } from '@/store/meal-rules';
import { type Nutrient, type Nutrition, nutritionOf, scaleMealNutrition } from '@/store/nutrients';
import { isMealAmount, parseMealDecimalDraft } from '../amounts';

/**
 * How an item came to its amount. Nutrients follow the amount, but not the unit: 300 g or 1 portion are
 * the same food. The number for another unit may be typed before the unit is chosen, or after.
 */
type Scaling = {
  /** The nutrients before rounding. */
  exact: Nutrition;
  /** If the amount was typed: its text, how much it changed the food, and the item before. */
  typed?: { text: string; factor: number; before: Portion };
  /** If only the unit has changed since: the item before, which its unit brings back. */
  former?: Portion;
  /** If the amount may still be a number of the former unit: how much it changed the food there. */
  formerFactor?: number;
};

type Portion = Nutrition & Pick<MealItemInput, 'amount' | 'unit'> & { scaling?: Scaling };

export type ScalableItem = MealItemInput & Portion;

const portionOf = (item: ScalableItem): Portion => {
  const { amount, unit, scaling } = item;
  return { ...nutritionOf((name) => item[name]), amount, unit, scaling };
};

/** How much a factor changes an amount, up or down. */
const changeBy = (factor: number) => Math.abs(Math.log(factor));

/** Sets the amount, and scales the nutrients with it. `text` is given if it was typed. */
export function scaleItemAmount<Item extends ScalableItem>(
  item: Item,
  amount: number,
  text?: string,
): Item {
  const { exact = item, typed, formerFactor } = item.scaling ?? {};
  const ownFactor = item.amount > 0 ? amount / item.amount : 1;
  // Of two readings, the one that changes the food less: 180 g are not 60 times as much as 3 pieces.
  const isRestated = formerFactor !== undefined && changeBy(formerFactor) < changeBy(ownFactor);
  const factor = isRestated ? formerFactor : ownFactor;
  const typedFactor = (typed?.factor ?? 1) * factor;
  return {
    ...item,
    ...scaleMealNutrition(exact, factor),
    amount,
    scaling: {
      exact: nutritionOf((name) => (exact[name] === null ? null : exact[name] * factor)),
      // More presses may follow, up to the right amount.
      ...(text === undefined
        ? { formerFactor: isRestated ? 1 : undefined }
        : { typed: { text, factor: typedFactor, before: typed?.before ?? portionOf(item) } }),
    },
    edited: 1,
  };
}

/** The item, or the one before a change of unit, that has a unit of this measure. */
const findPortion = (item: Portion | undefined, unit: MealUnit): Portion | undefined =>
  item && (isSameMeasure(item.unit, unit) ? item : findPortion(item.scaling?.former, unit));

export function setItemNutrient<Item extends ScalableItem>(
  item: Item,
  name: Nutrient,
  value: number | null,
): Item {
  const { exact = item, formerFactor } = item.scaling ?? {};
  return {
    ...item,
    [name]: value,
    scaling: {
      exact: { ...exact, [name]: value },
      // From "1 portion", "1 piece" may be right, but not "1 g".
      formerFactor: formerFactor && findPortion(item, 'g') ? 1 : undefined,
    },
    edited: 1,
  };
}

/** Changes the unit, but not the food: an amount that was typed just before is taken for the new unit. */
export function setItemUnit<Item extends ScalableItem>(item: Item, unit: MealUnit): Item {
  const former = portionOf(item);
  const same = findPortion(former, unit);
  if (same) return { ...item, ...same, unit, edited: 1 };
  const { text = '', factor = 1, before: food = former } = item.scaling?.typed ?? {};
  const typedAmount = parseMealDecimalDraft(text, !isMeasured(unit));
  // "3" may have been pieces, even if grams are chosen next. A number of ten times the food was not.
  const mayBeFormer = isMeasured(item.unit) !== isMeasured(unit) && changeBy(factor) < changeBy(10);
  return {
    ...item,
    ...food,
    amount: isMealAmount(typedAmount) ? typedAmount : item.amount,
    unit,
    scaling: {
      exact: food.scaling?.exact ?? food,
      former,
      formerFactor: factor === 1 || mayBeFormer ? factor : undefined,
    },
    edited: 1,
  };
}

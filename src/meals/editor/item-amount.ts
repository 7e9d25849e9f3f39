import type { MealUnit } from '@/store/enums';
import { isMeasured, isSameMeasure, type MealItemInput } from '@/store/meal-rules';
import { type Nutrient, type Nutrition, nutritionOf, scaleMealNutrition } from '@/store/nutrients';
import { isMealAmount, parseMealDecimalDraft } from '../amounts';

/**
 * How an item came to its amount. Nutrients follow the amount, but not the unit: 300 g and 1 portion
 * are the same food. Its number in another unit is typed after choosing the unit, or before.
 */
type Scaling = {
  /** The nutrients before rounding. */
  exact: Nutrition;
  /** If the amount was typed, perhaps for the next unit: by how much it changed the food `before`. */
  typed?: { text: string; factor: number; before: Serving };
  /** If only the unit has changed since: the food in the former unit, which leads back to it. */
  former?: Serving;
  /** If the amount may be a number of the former unit: how much it changed the food there. */
  formerFactor?: number;
};

type Serving = Nutrition & Pick<MealItemInput, 'amount' | 'unit'> & { scaling?: Scaling };

export type ScalableItem = MealItemInput & Serving;

const servingOf = (item: ScalableItem): Serving => {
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
  // The more likely one changes the food less: after "3 pieces", 180 g are not 60 times as much.
  const isRestated = formerFactor !== undefined && changeBy(formerFactor) < changeBy(ownFactor);
  const factor = isRestated ? formerFactor : ownFactor;
  const typedFactor = (typed?.factor ?? 1) * factor;
  return {
    ...item,
    ...scaleMealNutrition(exact, factor),
    amount,
    scaling: {
      exact: nutritionOf((name) => (exact[name] === null ? null : exact[name] * factor)),
      // A typed amount is the right one. After a press, more may follow.
      ...(text === undefined
        ? { formerFactor: isRestated ? 1 : undefined }
        : { typed: { text, factor: typedFactor, before: typed?.before ?? servingOf(item) } }),
    },
    edited: 1,
  };
}

/** The food with a unit of this measure, now or before the unit changed. */
const findServing = (item: Serving | undefined, unit: MealUnit): Serving | undefined =>
  item && (isSameMeasure(item.unit, unit) ? item : findServing(item.scaling?.former, unit));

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
      // "1 portion" may also be 1 piece, but not 1 g.
      formerFactor: formerFactor && findServing(item, 'g') ? 1 : undefined,
    },
    edited: 1,
  };
}

/** Changes the unit of the same food. An amount that was typed last counts as one in the new unit. */
export function setItemUnit<Item extends ScalableItem>(item: Item, unit: MealUnit): Item {
  const former = servingOf(item);
  const same = findServing(former, unit);
  if (same) return { ...item, ...same, unit, edited: 1 };
  const { text = '', factor = 1, before: food = former } = item.scaling?.typed ?? {};
  const typedAmount = parseMealDecimalDraft(text, !isMeasured(unit));
  const amount = isMealAmount(typedAmount) ? typedAmount : item.amount;
  // Before grams are chosen, 3 may still have been pieces in place of 2, but not 300.
  const mayBeFormer =
    isMeasured(item.unit) !== isMeasured(unit) && isMeasured(unit) === amount < 20;
  return {
    ...item,
    ...food,
    amount,
    unit,
    scaling: {
      exact: food.scaling?.exact ?? food,
      former,
      formerFactor: factor === 1 || mayBeFormer ? factor : undefined,
    },
    edited: 1,
  };
}

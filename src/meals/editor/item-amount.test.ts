/*
 * Replays what people do in the form as short scripts and checks the amount, unit and energy that
 * result. `food` builds an item from a text, `doNext` applies one word of the script, and `textOf`
 * turns the result back into a text. The order of the words matters, because a number typed before
 * a unit may belong to either unit. A last test runs random scripts against fixed weights.
 */
import { expect, test } from 'vitest';
import { MEAL_UNITS, type MealUnit } from '@/store/enums';
import { testMealItem } from '@/testing/foods';
import { randomFrom } from '@/testing/random-from';
import {
  chooseUnit,
  commitFieldDraft,
  editableItem,
  effectiveItem,
  type MealItemDraft,
  newManualItem,
  setReviewDraft,
  stepItemAmount,
  updatePayload,
} from './editable-item';

const isUnit = (word: string): word is MealUnit => MEAL_UNITS.some((unit) => unit === word);

/** One thing that a person does: chooses a unit, presses a button, types an amount or "15kcal". */
function doNext(item: MealItemDraft, step: string): MealItemDraft {
  // Choosing a unit applies a valid amount that is still a draft, as no blur comes first.
  if (isUnit(step)) return chooseUnit(item, step);
  if (step === '+' || step === '−') return stepItemAmount(item, step === '+' ? 1 : -1, 1);
  if (step === 'leave') return commitFieldDraft(item, 'amount');
  // `updatePayload` drops the known amounts and the last typed number, so later steps have just
  // the stored values to go by.
  if (step === 'save') return editableItem(updatePayload(effectiveItem(item)));
  // A plain number stays a draft until a later word or the final `effectiveItem` applies it.
  if (!step.endsWith('kcal')) return setReviewDraft(item, 'amount', step);
  // The amount is applied first, because a corrected nutrient is stored relative to the amount at
  // that moment.
  const left = commitFieldDraft(item, 'amount');
  return commitFieldDraft(setReviewDraft(left, 'kcal', step.replace('kcal', '')), 'kcal');
}

const food = (text: string) => {
  const [amount, unit, kcal] = text.split(' ');
  return editableItem(
    testMealItem({ amount: Number(amount), unit: unit as MealUnit, kcal: Number(kcal) }),
  );
};
const textOf = ({ amount, unit, kcal }: MealItemDraft) => `${amount} ${unit} ${kcal}`;

// For "300 g 276" and "1 portion", the 1 is first applied as 1 g. That is an unlikely number of
// grams but a likely one of portions, so choosing the unit goes back to the food before it and
// sets 1 portion = 300 g, with 276 kcal. In "2 piece 200" and "+ g 180", the press made it 3
// pieces with 300 kcal, and 180 then tells what those weigh.
test.each([
  // The same food in another unit, with the amount typed after or before it.
  ['300 g 276', 'portion 1', '1 portion 276'],
  ['300 g 276', '1 portion', '1 portion 276'],
  ['1 portion 300', 'piece 6', '6 piece 300'],
  ['1 portion 300', '6 piece', '6 piece 300'],
  ['300 g 276', '1 portion piece 12', '12 piece 276'],
  ['2 piece 200', 'g + + +', '32 g 200'],
  // Later amounts scale from there.
  ['300 g 276', 'portion 1 leave +', '2 portion 552'],
  ['300 g 276', '1 leave portion +', '2 portion 552'],
  ['300 g 276', '1 portion 2', '2 portion 552'],
  ['300 g 276', 'portion 1 save +', '2 portion 552'],
  ['1 portion 300', '6 piece 5', '5 piece 250'],
  // An amount that was changed before the unit.
  ['2 piece 200', '+ g', '3 g 300'],
  ['2 piece 200', '+ g 180', '180 g 300'],
  ['2 piece 200', '+ 180 g', '180 g 300'],
  ['2 piece 200', '3 g 180', '180 g 300'],
  ['300 g 276', '150 portion 1', '1 portion 138'],
  ['300 g 276', '25 portion 1', '1 portion 23'],
  ['12 piece 400', '1 g 30', '30 g 33'],
  ['300 g 276', '150 leave 1 portion', '1 portion 138'],
  // A number that fits only one of the two units, or neither for sure.
  ['4 piece 400', '180 g', '180 g 400'],
  ['4 piece 400', '180 portion g', '180 g 400'],
  ['30 g 170', '23 piece', '23 piece 170'],
  ['1 portion 120', '5 g', '5 g 120'],
  // Grams and millilitres.
  ['300 g 276', 'ml 150', '150 ml 138'],
  ['300 g 276', '150 ml', '150 ml 138'],
  ['1 g 7', '+', '10 g 70'],
  // Back to a unit.
  ['300 g 276', 'portion g 150', '150 g 138'],
  ['300 g 276', '150 portion cup g', '150 g 138'],
  ['300 g 276', '1 portion piece portion +', '2 portion 552'],
  ['300 g 276', 'portion 1 g 300', '300 g 276'],
  ['4 piece 400', '180 g piece', '4 piece 400'],
  ['200 g 124', '1 cup 150 g', '150 g 93'],
  ['200 g 124', 'cup 1 leave g 150', '150 g 93'],
  ['300 g 276', 'portion 1 leave 2 leave g', '600 g 552'],
  // The wrong unit first, or the same one again.
  ['300 g 276', '1 ml portion', '1 portion 276'],
  ['2 piece 200', '100 piece g', '100 g 200'],
  ['4 piece 400', '180 portion 180 g', '180 g 400'],
  // 1 portion is 1 piece, unless a typed number told otherwise.
  ['1 portion 78', 'piece +', '2 piece 156'],
  ['300 g 276', '1 portion piece +', '2 piece 552'],
  // A corrected nutrient.
  ['300 g 276', 'portion 290kcal 1', '1 portion 290'],
  ['300 g 276', '1 portion 290kcal +', '2 portion 580'],
  ['1 portion 300', 'piece 70kcal +', '2 piece 140'],
])('%s, then %s: %s', (before, steps, after) => {
  // The last number may still be a draft, so the drafts are applied before comparing.
  expect(textOf(effectiveItem(steps.split(' ').reduce(doNext, food(before))))).toBe(after);
});

// A new ingredient starts as 1 portion without nutrients. The first number in a new unit only
// tells how much the food is, and the next one scales it: 540 kcal at 100 g gives 54 at 10 g.
// "1,250" is 1.25 portions but 1250 g, so the text is read again for the new unit.
test.each([
  ['15kcal g 120', '120 g 15'],
  ['15kcal 120 g', '120 g 15'],
  ['g 15kcal 120', '120 g 15'],
  ['g 15kcal + +', '20 g 15'],
  ['120 g 15kcal 240', '240 g 30'],
  // The nutrients of 100 g, as on a label.
  ['540kcal g 100 leave 10', '10 g 54'],
  ['piece 70kcal 2', '2 piece 140'],
  ['1,250 leave g 70kcal', '1250 g 70'],
  ['1,250', '1.25 portion null'],
])('a new ingredient, then %s: %s', (steps, after) => {
  expect(textOf(effectiveItem(steps.split(' ').reduce(doNext, newManualItem())))).toBe(after);
});

// Water follows the same factor as the nutrients. When 1 cup is the 200 ml, 2 cups have 400 ml,
// and 30 cups would have 6000, which is cut to 5000.
test.each([
  { steps: '300 leave cup 1', waterMl: 300 },
  { steps: '1 cup 2', waterMl: 400 },
  // The most that a meal may have.
  { steps: '1 cup 30', waterMl: 5000 },
])('200 ml of tea, then $steps: $waterMl ml of water', ({ steps, waterMl }) => {
  const tea = testMealItem({ amount: 200, unit: 'ml', waterMl: 200, isBeverage: 1 });
  expect(effectiveItem(steps.split(' ').reduce(doNext, editableItem(tea))).waterMl).toBe(waterMl);
});

/**
 * What one of each unit weighs in the random test. The 4 pieces at the start are 200 g with 400
 * kcal, so the food has 2 kcal per gram.
 */
const GRAMS = { g: 1, ml: 1, piece: 50, portion: 100, cup: 200 };

test('keeps the energy of a food through any changes of unit', () => {
  const random = randomFrom(1);
  const oneOf = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T;
  for (let life = 0; life < 2000; life += 1) {
    let item = food('4 piece 400');
    const steps: string[] = [];
    for (let n = 0; n < 6; n += 1) {
      const { amount, unit } = effectiveItem(item);
      const other = oneOf(MEAL_UNITS);
      // The present amount expressed in the other unit, so typing it must not change the energy: 4
      // pieces are 2 portions.
      const same = String((amount * GRAMS[unit]) / GRAMS[other]);
      // The number comes before the unit, with or without leaving the field, or after it. The
      // other ways are a unit and back, saving, and a press of plus, which is the one that changes
      // how much food there is.
      const ways = [
        [same, other],
        [same, 'leave', other],
        [other, same, 'leave'],
        [other, unit],
        ['save'],
        ['+'],
      ];
      const next = oneOf(ways);
      item = next.reduce(doNext, item);
      steps.push(...next);
    }
    const { amount, unit, kcal } = effectiveItem(item);
    // The expected energy is rounded once, at the end, so errors that add up over the steps would
    // show. The steps are the message, to retrace a failing run.
    expect(kcal, steps.join(' ')).toBe(Math.round(amount * GRAMS[unit] * 2));
  }
});

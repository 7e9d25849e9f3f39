import { z } from 'zod';
import { AiValidationError } from './ai-errors';
import { type MealEstimate, type MealItemEstimate, mealEstimate } from './ai-results';

function parse<Schema extends z.ZodType>(schema: Schema, reply: unknown): z.output<Schema> {
  const parsed = schema.safeParse(reply);
  if (parsed.success) return parsed.data;
  throw new AiValidationError('ai.error.schema', z.prettifyError(parsed.error));
}

type Energy = Pick<MealItemEstimate, 'kcal' | 'proteinG' | 'carbsG' | 'fatG'>;

const energyOfMacros = ({ proteinG, carbsG, fatG }: Energy) =>
  4 * (proteinG ?? 0) + 4 * (carbsG ?? 0) + 9 * (fatG ?? 0);

/** Generous bounds: fibre and rounding move the sum. They catch invented numbers. */
export function macrosAreConsistent(item: Energy): boolean {
  const energy = energyOfMacros(item);
  if (item.kcal === null || energy === 0) return true;
  const ratio = item.kcal / energy;
  return ratio > 0.5 && ratio < 1.8;
}

/** What a millilitre of the strongest spirits holds. */
const MOST_ALCOHOL_KCAL = 4;

/** Alcohol is energy without any of the three: one beer must not cost the whole meal. */
function mayBeAlcohol(item: MealItemEstimate): boolean {
  const { amount, unit, isBeverage } = item;
  const rest = (item.kcal ?? 0) - energyOfMacros(item);
  const most =
    unit === 'ml' || unit === 'g' ? MOST_ALCOHOL_KCAL * amount : Number.POSITIVE_INFINITY;
  return isBeverage && rest > 0 && rest <= most;
}

export function validateMealEstimate(reply: unknown): MealEstimate {
  const estimate = parse(mealEstimate, reply);
  for (const item of estimate.items) {
    if (!macrosAreConsistent(item) && !mayBeAlcohol(item)) {
      throw new AiValidationError(
        'ai.error.macroMismatch',
        `פריט ${item.name}: הקלוריות אינן עקביות עם המאקרו`,
      );
    }
    if (item.dataSource === 'food-database' && !item.databaseId) {
      throw new AiValidationError('ai.error.fakeDatabaseId', `פריט ${item.name}: חסר מזהה מאגר`);
    }
  }
  return estimate;
}

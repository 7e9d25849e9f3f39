import { z } from 'zod';
import { AiValidationError } from './ai-errors';
import { type MealEstimate, type MealItemEstimate, mealEstimate } from './ai-results';

function parse<Schema extends z.ZodType>(schema: Schema, reply: unknown): z.output<Schema> {
  const parsed = schema.safeParse(reply);
  if (parsed.success) return parsed.data;
  throw new AiValidationError('ai.error.schema', z.prettifyError(parsed.error));
}

type Energy = Pick<MealItemEstimate, 'kcal' | 'proteinG' | 'carbsG' | 'fatG'>;

/** Generous bounds: fibre, alcohol and rounding all move the sum. They catch invented numbers. */
export function macrosAreConsistent({ kcal, proteinG, carbsG, fatG }: Energy): boolean {
  const energy = 4 * (proteinG ?? 0) + 4 * (carbsG ?? 0) + 9 * (fatG ?? 0);
  if (kcal === null || energy === 0) return true;
  const ratio = kcal / energy;
  return ratio > 0.5 && ratio < 1.8;
}

export function validateMealEstimate(reply: unknown): MealEstimate {
  const estimate = parse(mealEstimate, reply);
  for (const item of estimate.items) {
    // Alcohol is energy without any of the three: one beer must not cost the whole meal.
    if (!item.isBeverage && !macrosAreConsistent(item)) {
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

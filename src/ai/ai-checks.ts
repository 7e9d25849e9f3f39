import { z } from 'zod';
import { AiValidationError } from './ai-errors';
import type { GoalExplanationRequest } from './ai-provider';
import {
  type DaySummary,
  daySummary,
  type GoalExplanation,
  goalExplanation,
  type MealEstimate,
  type MealItemEstimate,
  mealEstimate,
} from './ai-results';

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

export function numbersOfGoal({ value, rangeLow, rangeHigh }: GoalExplanationRequest): number[] {
  return [value, rangeLow, rangeHigh].filter((number) => number !== null);
}

const toHundredths = (value: number) => Math.round(value * 100) / 100;

/** An explanation may only quote numbers that our own rules have computed. */
export function validateGoalExplanation(
  reply: unknown,
  allowedNumbers: readonly number[],
): GoalExplanation {
  const explanation = parse(goalExplanation, reply);
  const allowed = new Set(allowedNumbers.map(toHundredths));
  const invented = explanation.quotedNumbers.find((number) => !allowed.has(toHundredths(number)));
  if (invented !== undefined) {
    throw new AiValidationError(
      'ai.error.numberNotFromRules',
      `המספר ${invented} אינו מגיע ממנוע הכללים`,
    );
  }
  return explanation;
}

const medicalAdvice = [
  /מ(י|ינון)\s*של\s*\d/,
  /קח\s+\d+\s*(מג|מ"ג|יחידות)/,
  /אתה\s+סובל\s+מ/,
  /האבחנה\s+היא/,
  /להפסיק\s+ליטול\s+תרופ/,
];

export function assertNoMedicalAdvice(text: string): void {
  if (medicalAdvice.some((pattern) => pattern.test(text))) {
    throw new AiValidationError('ai.error.medicalAdvice', 'הפלט כלל אבחנה, טיפול או מינון');
  }
}

/** A reply of another shape fails with the schema's own error. */
export function validateDaySummary(reply: unknown): DaySummary {
  const summary = daySummary.parse(reply);
  summary.insights.forEach(assertNoMedicalAdvice);
  return summary;
}

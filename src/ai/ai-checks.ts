import { z } from 'zod';
import { roundTo } from '@/store/rounding';
import { AiValidationError } from './ai-errors';
import type { GoalExplanationRequest } from './ai-provider';
import {
  type DaySummary,
  DaySummarySchema,
  type GoalExplanation,
  GoalExplanationSchema,
  type MealEstimate,
  MealEstimateSchema,
  type MealItemEstimate,
} from './ai-results';

function parse<Schema extends z.ZodType>(schema: Schema, reply: unknown): z.output<Schema> {
  const parsed = schema.safeParse(reply);
  if (parsed.success) return parsed.data;
  throw new AiValidationError('ai.error.schema', z.prettifyError(parsed.error));
}

type Energy = Pick<MealItemEstimate, 'kcal' | 'proteinG' | 'carbsG' | 'fatG'>;

const energyOfMacros = ({ proteinG, carbsG, fatG }: Energy) =>
  4 * (proteinG ?? 0) + 4 * (carbsG ?? 0) + 9 * (fatG ?? 0);

/** Wide limits, since fibre and rounding change the sum. They are meant to catch invented numbers. */
export function macrosAreConsistent(item: Energy): boolean {
  const energy = energyOfMacros(item);
  if (item.kcal === null || energy === 0) return true;
  const ratio = item.kcal / energy;
  return ratio > 0.5 && ratio < 1.8;
}

/** Alcohol has energy but no macronutrients, so that a drink's calories may exceed their sum. */
const mayBeAlcohol = (item: MealItemEstimate) =>
  item.isBeverage && (item.kcal ?? 0) > energyOfMacros(item);

export function validateMealEstimate(reply: unknown): MealEstimate {
  const estimate = parse(MealEstimateSchema, reply);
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

export function numbersOfGoal({ value, rangeLow, rangeHigh }: GoalExplanationRequest): number[] {
  return [value, rangeLow, rangeHigh].filter((number) => number !== null);
}

const toHundredths = (value: number) => roundTo(value, 2);

/** Rejects an explanation that quotes other numbers than those of the request. */
export function validateGoalExplanation(
  reply: unknown,
  allowedNumbers: readonly number[],
): GoalExplanation {
  const explanation = parse(GoalExplanationSchema, reply);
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

export const containsMedicalAdvice = (text: string) =>
  medicalAdvice.some((pattern) => pattern.test(text));

export function assertNoMedicalAdvice(text: string): void {
  if (containsMedicalAdvice(text)) {
    throw new AiValidationError('ai.error.medicalAdvice', 'הפלט כלל אבחנה, טיפול או מינון');
  }
}

/** Throws a ZodError, not an AiValidationError, if the reply does not match the schema. */
export function validateDaySummary(reply: unknown): DaySummary {
  const summary = DaySummarySchema.parse(reply);
  summary.insights.forEach(assertNoMedicalAdvice);
  return summary;
}

import { z } from 'zod';
import { MEAL_UNITS } from '@/store/enums';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { NUTRIENT_NAMES, NUTRIENTS, type Nutrient } from '@/store/nutrients';

const upTo = (most: number) => z.number().min(0).max(most).nullable();

const nutrition = Object.fromEntries(
  NUTRIENT_NAMES.map((name) => [name, upTo(NUTRIENTS[name].most)]),
) as Record<Nutrient, ReturnType<typeof upTo>>;

export const MealItemEstimateSchema = z.object({
  name: z.string().min(1).max(MEAL_LIMITS.nameLength),
  amount: z.number().positive().max(MEAL_LIMITS.amount),
  unit: z.enum(MEAL_UNITS),
  ...nutrition,
  isBeverage: z.boolean(),
  dataSource: z.enum(['ai-estimate', 'food-database']),
  databaseId: z.string().nullable(),
});
export type MealItemEstimate = z.infer<typeof MealItemEstimateSchema>;

export const MealEstimateSchema = z.object({
  title: z.string().min(1).max(MEAL_LIMITS.titleLength),
  items: z.array(MealItemEstimateSchema).min(1).max(MEAL_LIMITS.items),
  openQuestions: z.array(z.string().max(160)).max(5),
  missingFields: z.array(z.string().max(60)).max(10),
});
export type MealEstimate = z.infer<typeof MealEstimateSchema>;

export const DaySummarySchema = z.object({
  insights: z.array(z.string().min(3).max(200)).max(3),
  suggestedActions: z
    .array(
      z.object({
        labelKey: z.string().max(60),
        text: z.string().min(3).max(160),
        requiresConfirmation: z.literal(true),
      }),
    )
    .max(2),
  coverageNote: z.string().max(200),
});
export type DaySummary = z.infer<typeof DaySummarySchema>;

export const GoalExplanationSchema = z.object({
  text: z.string().min(10).max(600),
  quotedNumbers: z.array(z.number()).max(10),
});
export type GoalExplanation = z.infer<typeof GoalExplanationSchema>;

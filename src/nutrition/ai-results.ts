import { z } from 'zod';

export const mealItemEstimate = z.object({
  name: z.string().min(1).max(80),
  amount: z.number().positive().max(5000),
  unit: z.enum(['g', 'ml', 'portion', 'cup', 'piece']),
  kcal: z.number().min(0).max(3000).nullable(),
  proteinG: z.number().min(0).max(300).nullable(),
  carbsG: z.number().min(0).max(600).nullable(),
  fatG: z.number().min(0).max(300).nullable(),
  fiberG: z.number().min(0).max(100).nullable(),
  isBeverage: z.boolean(),
  dataSource: z.enum(['ai-estimate', 'food-database']),
  databaseId: z.string().nullable(),
});
export type MealItemEstimate = z.infer<typeof mealItemEstimate>;

export const mealEstimate = z.object({
  title: z.string().min(1).max(120),
  items: z.array(mealItemEstimate).min(1).max(20),
  openQuestions: z.array(z.string().max(160)).max(5),
  missingFields: z.array(z.string().max(60)).max(10),
});
export type MealEstimate = z.infer<typeof mealEstimate>;

export const daySummary = z.object({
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
export type DaySummary = z.infer<typeof daySummary>;

export const goalExplanation = z.object({
  text: z.string().min(10).max(600),
  quotedNumbers: z.array(z.number()).max(10),
});
export type GoalExplanation = z.infer<typeof goalExplanation>;

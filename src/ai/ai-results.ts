import { z } from 'zod';
import { MEAL_UNITS } from '@/store/enums';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { NUTRIENT_NAMES, NUTRIENTS, type Nutrient } from '@/store/nutrients';

const upTo = (most: number) => z.number().min(0).max(most).nullable();

const nutrition = Object.fromEntries(
  NUTRIENT_NAMES.map((name) => [name, upTo(NUTRIENTS[name].most)]),
) as Record<Nutrient, ReturnType<typeof upTo>>;

const mealItemEstimate = z.object({
  name: z.string().min(1).max(MEAL_LIMITS.nameLength),
  amount: z.number().positive().max(MEAL_LIMITS.amount),
  unit: z.enum(MEAL_UNITS),
  ...nutrition,
  isBeverage: z.boolean(),
  dataSource: z.enum(['ai-estimate', 'food-database']),
  databaseId: z.string().nullable(),
});
export type MealItemEstimate = z.infer<typeof mealItemEstimate>;

export const mealEstimate = z.object({
  title: z.string().min(1).max(MEAL_LIMITS.titleLength),
  items: z.array(mealItemEstimate).min(1).max(MEAL_LIMITS.items),
  openQuestions: z.array(z.string().max(160)).max(5),
  missingFields: z.array(z.string().max(60)).max(10),
});
export type MealEstimate = z.infer<typeof mealEstimate>;

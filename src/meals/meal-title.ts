import { MEAL_LIMITS, type MealItemInput } from '@/store/meal-rules';

/** A meal without a name is called what it is made of. */
export function titleOf(title: string, items: readonly Pick<MealItemInput, 'name'>[]): string {
  const names = items.slice(0, 2).flatMap(({ name }) => name.trim() || []);
  return (title.trim() || names.join(' + ')).slice(0, MEAL_LIMITS.titleLength);
}

import { foods } from '@server/fixtures/foods';
import type { FoodProduct } from '@/api/food-schemas';
import { findByName } from '@/i18n/find-by-name';
import { foodWords } from '@/meals/own-foods';

export const findFoods = (query: string): FoodProduct[] => findByName(foods, query, foodWords);

/*
 * Searches the food fixtures by name and brand together, so a query can mix both.
 */
import { foods } from '@server/fixtures/foods';
import type { FoodProduct } from '@/api/food-schemas';
import { findByName } from './find-by-name';

const foodWords = ({ name, brand }: FoodProduct) => `${name} ${brand ?? ''}`;

export const findFoods = (query: string): FoodProduct[] => findByName(foods, query, foodWords);

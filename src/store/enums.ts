/** Allowed values of text columns. */

export const MEAL_SLOTS = ['breakfast', 'lunch', 'dinner', 'snack'] as const;
export type MealSlot = (typeof MEAL_SLOTS)[number];

export const MEAL_SHARE_MODES = ['private', 'photo', 'photo-and-nutrition'] as const;
export type MealShareMode = (typeof MEAL_SHARE_MODES)[number];

export const MEAL_UNITS = ['g', 'ml', 'portion', 'cup', 'piece'] as const;
export type MealUnit = (typeof MEAL_UNITS)[number];

export const MEAL_DATA_SOURCES = ['ai-estimate', 'food-database', 'manual', 'demo'] as const;
export type MealDataSource = (typeof MEAL_DATA_SOURCES)[number];

/** In display order. */
export const FAVORITE_FOLDERS = [
  'general',
  'breakfast',
  'lunch',
  'dinner',
  'snack',
  'recipe',
] as const;
export type FavoriteFolder = (typeof FAVORITE_FOLDERS)[number];

export type BeverageType =
  'water' | 'coffee' | 'tea' | 'juice' | 'soda' | 'milk' | 'soup' | 'other';

export type OperationState = 'queued' | 'inFlight' | 'synced' | 'failed' | 'conflict';

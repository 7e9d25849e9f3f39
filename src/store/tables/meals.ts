/*
 * Declares the tables for meals and their items, and those for reusable food records: favourites,
 * their folders, usage counts and fixed meals. An item belongs to a meal through mealId and has no
 * ownerId, so the items of one owner are found by way of that owner's meals. The other tables
 * carry ownerId themselves and are indexed by it.
 */
import type { FavoriteFolder, MealDataSource, MealShareMode, MealSlot, MealUnit } from '../enums';
import { flag, integer, json, type RowOf, real, table, text, textOf } from '../table';

/** A meal of a day. */
export const meal = table('meal', {
  id: text,
  ownerId: text,
  date: text,
  at: text,
  slot: textOf<MealSlot>(),
  title: text,
  photoUri: text.orNull,
  status: textOf<'draft' | 'confirmed'>(),
  estimateSource: text.orNull,
  shareMode: textOf<MealShareMode>(),
  note: text.orNull,
  revision: integer,
  createdAt: text,
  confirmedAt: text.orNull,
  deletedAt: text.orNull,
}).index('idx_meal_owner_date', 'ownerId', 'date');
/**
 * The type does not link status to confirmedAt: a row with 'confirmed' and a null confirmedAt
 * still compiles.
 */
export type MealRow = RowOf<typeof meal>;

/** One food or drink item of a meal. */
export const mealItem = table('meal_item', {
  id: text,
  mealId: text,
  name: text,
  amount: real,
  unit: textOf<MealUnit>(),
  kcal: real.orNull,
  proteinG: real.orNull,
  carbsG: real.orNull,
  fatG: real.orNull,
  fiberG: real.orNull,
  waterMl: real.orNull,
  dataSource: textOf<MealDataSource>(),
  databaseId: text.orNull,
  isBeverage: flag,
  edited: flag,
}).index('idx_item_meal', 'mealId');
/**
 * Each nutrient can be null, which differs from 0, so a sum has to decide how to treat it.
 */
export type MealItemRow = RowOf<typeof mealItem>;

/** A favourite food product. */
export const foodFavorite = table('food_favorite', {
  id: text,
  ownerId: text,
  product: json<unknown>(),
  defaultAmountG: real,
  createdAt: text,
  updatedAt: text,
})
  .index('idx_food_favorite_owner', 'ownerId')
  .uniqueIndex('uq_food_favorite_owner_product', 'ownerId', 'id');
/**
 * product is typed unknown, so its shape has to be checked or asserted before use.
 */
export type FoodFavoriteRow = RowOf<typeof foodFavorite>;

/** The folder a favourite product is filed in. */
export const foodFavoriteFolder = table('food_favorite_folder', {
  id: text,
  ownerId: text,
  productCode: text,
  folder: textOf<FavoriteFolder>(),
  updatedAt: text,
}).index('idx_food_favorite_folder_owner', 'ownerId', 'folder');

/** How often and how lately a food product was used. */
export const foodUsage = table('food_usage', {
  id: text,
  ownerId: text,
  product: json<unknown>(),
  lastAmountG: real,
  useCount: integer,
  lastUsedAt: text,
})
  .index('idx_food_usage_owner_recent', 'ownerId', 'lastUsedAt')
  .index('idx_food_usage_owner_frequent', 'ownerId', 'useCount');
/**
 * The two indexes serve two orders within one owner: by lastUsedAt and by useCount.
 */
export type FoodUsageRow = RowOf<typeof foodUsage>;

/** A fixed meal: a named list of items. */
export const mealTemplate = table('meal_template', {
  id: text,
  ownerId: text,
  title: text,
  items: json<unknown>(),
  createdAt: text,
  updatedAt: text,
}).index('idx_meal_template_owner', 'ownerId');
/**
 * items is one JSON text inside the row, not a set of mealItem rows, so changing one item means
 * writing the whole list.
 */
export type MealTemplateRow = RowOf<typeof mealTemplate>;

import type { FavoriteFolder } from '../row-words';
import { integer, json, real, table, text, textOf } from '../table';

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

/** A fixed meal: a named list of items. */
export const mealTemplate = table('meal_template', {
  id: text,
  ownerId: text,
  title: text,
  items: json<unknown>(),
  createdAt: text,
  updatedAt: text,
}).index('idx_meal_template_owner', 'ownerId');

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

/** The folder a favourite product is filed in. */
export const foodFavoriteFolder = table('food_favorite_folder', {
  id: text,
  ownerId: text,
  productCode: text,
  folder: textOf<FavoriteFolder>(),
  updatedAt: text,
}).index('idx_food_favorite_folder_owner', 'ownerId', 'folder');

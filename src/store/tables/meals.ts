import type { BeverageType, MealDataSource, MealShareMode, MealSlot, MealUnit } from '../row-words';
import { flag, integer, real, table, text, textOf } from '../table';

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

/** One drink. */
export const beverageEntry = table('beverage_entry', {
  id: text,
  ownerId: text,
  date: text,
  at: text,
  volumeMl: integer,
  beverageType: textOf<BeverageType>(),
  containerKind: text,
  containerLabelKey: text,
  containerVolumeMl: integer,
  source: text,
  linkedMealItemId: text.orNull,
  deletedAt: text.orNull,
  revision: integer,
}).index('idx_beverage_owner_date', 'ownerId', 'date');

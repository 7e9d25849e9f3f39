/*
 * Declares the table of drinks, indexed for reading one owner's day, and derives its row type from
 * the same column list.
 */
import type { BeverageType } from '../enums';
import { integer, type RowOf, table, text, textOf } from '../table';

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
/**
 * Only linkedMealItemId and deletedAt can be null in a row.
 */
export type BeverageEntryRow = RowOf<typeof beverageEntry>;

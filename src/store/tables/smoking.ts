/*
 * Declares two separate tables, for cigarettes and for days marked smoke-free; neither definition
 * refers to the other.
 */
import { integer, type RowOf, table, text } from '../table';

/** One cigarette. */
export const cigaretteEntry = table('cigarette_entry', {
  id: text,
  ownerId: text,
  at: text,
  date: text,
  minuteOfDay: integer,
  note: text.orNull,
  timezone: text,
  createdAt: text,
  deletedAt: text.orNull,
}).index('idx_cigarette_owner_date', 'ownerId', 'date');
/**
 * date and minuteOfDay are stored beside at, so moving an entry in time means writing all three.
 */
export type CigaretteEntryRow = RowOf<typeof cigaretteEntry>;

/** A day marked smoke-free; one row per owner and day. */
export const smokeFreeDay = table('smoke_free_day', {
  id: text,
  ownerId: text,
  date: text,
  markedAt: text,
})
  .index('idx_smoke_free_owner_date', 'ownerId', 'date')
  .uniqueIndex('uq_smoke_free_owner_date', 'ownerId', 'date');
/**
 * A repeated mark needs the existing row's id, or it breaks the unique index.
 */
export type SmokeFreeDayRow = RowOf<typeof smokeFreeDay>;

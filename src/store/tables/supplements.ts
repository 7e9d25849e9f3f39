import { flag, integer, type RowOf, table, text } from '../table';

/** A supplement or medication the owner takes. */
export const supplement = table('supplement', {
  id: text,
  ownerId: text,
  name: text,
  timingKey: text,
  instruction: text.orNull,
  reminderTime: text.orNull,
  active: flag,
  createdAt: text,
});
export type SupplementRow = RowOf<typeof supplement>;

/** Whether a supplement was taken at one slot of a day; one row per owner, supplement, day and slot. */
export const supplementLog = table('supplement_log', {
  id: text,
  ownerId: text,
  supplementId: text,
  date: text,
  slot: text,
  status: text,
  at: text,
  revision: integer,
}).uniqueIndex('uq_supp_log', 'ownerId', 'supplementId', 'date', 'slot');
export type SupplementLogRow = RowOf<typeof supplementLog>;

import { flag, integer, table, text } from '../table';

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

/** A day marked smoke-free; one row per owner and day. */
export const smokeFreeDay = table('smoke_free_day', {
  id: text,
  ownerId: text,
  date: text,
  markedAt: text,
})
  .index('idx_smoke_free_owner_date', 'ownerId', 'date')
  .uniqueIndex('uq_smoke_free_owner_date', 'ownerId', 'date');

import { activityDateKeyOf, activityDayStart, readActivityDayBoundary } from '@/sleep/activity-day';
import { addDays, type DateKey, dateKeyOf, minuteOfDayInZone, startOfZonedDay } from '@/store/days';
import { newId } from '@/store/new-id';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { CigaretteEntryRow, SmokeFreeDayRow } from '@/store/tables/smoking';
import type { Change, Store } from '@/store/types';

const NOTE_MAX = 60;

/** The minute that an entry keeps: by the clock of the place where it was smoked. */
export const localMinuteOfDay = minuteOfDayInZone;

type NewCigarette = { ownerId: string; timezone: string; at?: Date; note?: string };

/**
 * The changes that log a cigarette, to be written together with others. They remove the smoke-free mark
 * of its day.
 */
export async function addingCigarette(
  store: Store,
  { ownerId, timezone, at, note = '' }: NewCigarette,
): Promise<{ row: CigaretteEntryRow; changes: Change[] }> {
  const now = new Date();
  // An instant in the future is replaced by the current one.
  const instant = at && at <= now ? at : now;
  const boundary = await readActivityDayBoundary(store, ownerId, timezone, instant);
  const date = activityDateKeyOf(instant, timezone, boundary);
  const row: CigaretteEntryRow = {
    id: newId('cig'),
    ownerId,
    at: instant.toISOString(),
    date,
    minuteOfDay: localMinuteOfDay(instant, timezone),
    note: note.trim().slice(0, NOTE_MAX) || null,
    timezone,
    createdAt: now.toISOString(),
    deletedAt: null,
  };
  const changes: Change[] = [{ into: 'cigarette_entry', rows: [row] }];
  // Until the wake-up is stored, the morning's first one still counts for yesterday.
  if (date === dateKeyOf(instant, timezone)) {
    changes.push({ from: 'smoke_free_day', where: { ownerId, date } });
  }
  return { row, changes };
}

export function logCigarette(store: Store, cigarette: NewCigarette): Promise<CigaretteEntryRow> {
  const { at = new Date() } = cigarette;
  return withWorkoutOwnerLock(store, cigarette.ownerId, async (store) => {
    const { row, changes } = await addingCigarette(store, { ...cigarette, at });
    await store.change(changes);
    return row;
  });
}

export function deleteCigarette(store: Store, ownerId: string, id: string): Promise<void> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const row = await store.get('cigarette_entry', id);
    if (row?.ownerId !== ownerId || row.deletedAt) return;
    await store.upsert('cigarette_entry', { ...row, deletedAt: new Date().toISOString() });
  });
}

/** Sorted by time. `from` and `to` are included. */
export async function getCigarettes(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<CigaretteEntryRow[]> {
  const rows = await store.all('cigarette_entry', {
    where: { ownerId },
    between: { column: 'date', from, to },
    orderBy: { column: 'at' },
  });
  return rows.filter(({ deletedAt }) => deletedAt === null);
}

export function getSmokeFreeDays(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<SmokeFreeDayRow[]> {
  return store.all('smoke_free_day', {
    where: { ownerId },
    between: { column: 'date', from, to },
  });
}

/** The part of a cigarette's row that the statistics use. */
export type SmokingEntry = Pick<CigaretteEntryRow, 'id' | 'at' | 'date' | 'minuteOfDay' | 'note'>;
export type SmokeFreeDay = Pick<SmokeFreeDayRow, 'date'>;

export const toEntries = (rows: readonly CigaretteEntryRow[]): SmokingEntry[] =>
  rows.map(({ id, at, date, minuteOfDay, note }) => ({ id, at, date, minuteOfDay, note }));

export const toSmokeFreeDays = (rows: readonly SmokeFreeDayRow[]): SmokeFreeDay[] =>
  rows.map(({ date }) => ({ date }));

/** The number of cigarettes since the owner woke up, and when the next day begins. */
export async function readSmokingToday(
  store: Store,
  ownerId: string,
  zone: string,
): Promise<{ todayCount: number; until: Date }> {
  const now = new Date();
  const boundary = await readActivityDayBoundary(store, ownerId, zone, now);
  const today = activityDateKeyOf(now, zone, boundary);
  const tomorrow = addDays(today, 1);
  const smoked = await getCigarettes(store, ownerId, today, today);
  return {
    todayCount: smoked.length,
    until: activityDayStart(tomorrow, zone, boundary)?.instant ?? startOfZonedDay(tomorrow, zone),
  };
}

export const todaySmokingCount = async (store: Store, ownerId: string, zone: string) =>
  (await readSmokingToday(store, ownerId, zone)).todayCount;

/** Marks a day as smoke-free or removes the mark. A day with cigarettes can't be marked. */
export function setSmokeFree(
  store: Store,
  { ownerId, date, marked }: { ownerId: string; date: DateKey; marked: boolean },
): Promise<'marked' | 'unmarked' | 'has-entries'> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    if (!marked) {
      await store.removeWhere('smoke_free_day', { ownerId, date });
      return 'unmarked';
    }
    const smoked = await getCigarettes(store, ownerId, date, date);
    if (smoked.length > 0) return 'has-entries';
    const markedAt = new Date().toISOString();
    const id = `smokefree_${ownerId}_${date}`;
    await store.upsert('smoke_free_day', { id, ownerId, date, markedAt });
    return 'marked';
  });
}

/*
 * Fills the database inside a browser page from outside it. An adapter passes each database call
 * into the page, so the same store and generators work there as on a local database. Measured
 * nights are generated only for the latest weeks and then copied backwards by one SQL statement in
 * the page, which needs them to be stored already.
 */
import type { Page } from 'playwright-core';
import type { Database } from '@/platform/database/types';
import { MINUTE_MS } from '@/platform/time-units';
import type { DateKey } from '@/store/days';
import { tableSpec } from '@/store/schema';
import { SqliteStore } from '@/store/sqlite-store';
import type { TestStore } from '@/testing/stores';
import { livedDay } from './days';
import { HEAVY_USER, liveForYears } from './heavy-user';
import { MEASURED_NIGHTS } from './live-through';

/** Forwards all statements to the page's database. */
function databaseOf(page: Page): Database {
  // The function runs in the page and sees nothing of this module, so the method's name and
  // arguments travel with it as one serialised value.
  const call = (operation: keyof Database, args: unknown[]) =>
    page.evaluate(
      ([name, given]) => {
        const record = window.pretendPhone?.record as unknown as Record<
          string,
          (...args: unknown[]) => unknown
        >;
        // Called on the record itself, so that the method keeps its this. The result is undefined
        // if the page has no such record.
        return record[name as string]?.(...(given as unknown[]));
      },
      [operation, args] as const,
    ) as Promise<never>;
  return {
    execute: (text) => call('execute', [text]),
    run: (text, params) => call('run', [text, params]),
    all: (text, params) => call('all', [text, params]),
    first: (text, params) => call('first', [text, params]),
    batch: (statements) => call('batch', [statements]),
  };
}

/** Repeats the measured nights for all earlier days, by SQL inside the page. */
async function copyNights(database: Database, days: number) {
  // Counts the original nights as the first span: 1,200 days / 61 is 20 spans, of which 19 are
  // copies.
  const spans = Math.ceil(days / MEASURED_NIGHTS);
  const date = `date(date, '-' || (span * ${MEASURED_NIGHTS}) || ' days')`;
  // Only these two columns get new values; the others are copied as they are.
  const values: Record<string, string> = { date, id: `'night_' || ownerId || '_' || ${date}` };
  const columns = Object.keys(tableSpec('sleep_night').columns);
  // The last condition is needed for short records: the recursion begins with span 1 in any case,
  // and with a single span nothing may be copied. Nights that are already there win over copies.
  // Whole spans are copied, so the nights can reach somewhat further back than the days.
  await database.run(
    `WITH RECURSIVE spans(span) AS (VALUES (1) UNION ALL SELECT span + 1 FROM spans WHERE span < ?)
     INSERT OR IGNORE INTO sleep_night (${columns.join(', ')})
     SELECT ${columns.map((column) => values[column] ?? column).join(', ')}
     FROM sleep_night, spans WHERE span < ?`,
    [spans, spans],
  );
}

/** Fills the record of the page's signed-in account with so many days. The last workout is paused. */
export async function liveIn(page: Page, days: number, today: DateKey) {
  const database = databaseOf(page);
  const store: TestStore = new SqliteStore({ open: async () => database });
  await store.init();
  // Demo profiles are passed over, and without another one there is nothing to fill.
  const [person] = await store.all('profile', { where: { isDemo: 0 } });
  if (!person) throw new Error('No account is signed in on this page.');
  await liveForYears(database, person, days, today);
  await copyNights(database, days);
  const { at, id, ownerId, date } = livedDay({ ...HEAVY_USER, ownerId: person.ownerId }, today);
  // Has an id of its own, so it stands beside the day's generated workout and doesn't replace it.
  await store.upsert('workout_session', {
    id: id('paused-workout'),
    ownerId,
    date,
    workoutId: 'taichi-open-close',
    state: 'paused',
    startedAt: at(18),
    accumulatedMs: 5 * MINUTE_MS,
    currentStepIndex: 2,
    plannedUnits: 4,
    completedUnits: 2,
    confirmed: 0,
    revision: 1,
  });
  // In real use the write-ahead log never grows as long as after these changes.
  await database.all('PRAGMA wal_checkpoint(TRUNCATE)', []);
}

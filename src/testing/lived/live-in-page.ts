import type { Page } from 'playwright-core';
import type { Database } from '@/platform/database/types';
import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import { tableSpec } from '@/store/schema';
import { SqliteStore } from '@/store/sqlite-store';
import { HEAVY_USER, liveThrough, MEASURED_NIGHTS } from './heavy-user';

/** Forwards all statements to the page's database. */
function databaseOf(page: Page): Database {
  const call = (operation: keyof Database, args: unknown[]) =>
    page.evaluate(
      ([name, given]) => {
        const record = window.pretendPhone?.record as unknown as Record<
          string,
          (...args: unknown[]) => unknown
        >;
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
  const spans = Math.ceil(days / MEASURED_NIGHTS);
  const date = `date(date, '-' || (span * ${MEASURED_NIGHTS}) || ' days')`;
  const values: Record<string, string> = { date, id: `'night_' || ownerId || '_' || ${date}` };
  const columns = Object.keys(tableSpec('sleep_night').columns);
  await database.run(
    `WITH RECURSIVE spans(span) AS (VALUES (1) UNION ALL SELECT span + 1 FROM spans WHERE span < ?)
     INSERT OR IGNORE INTO sleep_night (${columns.join(', ')})
     SELECT ${columns.map((column) => values[column] ?? column).join(', ')}
     FROM sleep_night, spans WHERE span < ?`,
    [spans, spans],
  );
}

const PROFILE = {
  ageYears: 42,
  physiologicalSex: 'female',
  heightCm: 168,
  activityLevel: 'moderate',
  flags: ['smoker'],
};

/** Fills the record of the page's signed-in account with so many days of data. */
export async function liveIn(page: Page, days: number, today: DateKey) {
  const database = databaseOf(page);
  const store = new SqliteStore({ open: async () => database });
  await store.init();
  const [person] = await store.all('profile', { where: { isDemo: 0 } });
  if (!person) throw new Error('No account is signed in on this page.');
  const { timeZone } = HEAVY_USER;
  await liveThrough(store, { ownerId: person.ownerId, timeZone }, days, today);
  const weighed = { weightKg: 71.4, weightMeasuredAt: today, heightMeasuredAt: today };
  const createdAt = startOfZonedDay(addDays(today, 1 - days), timeZone).toISOString();
  await store.upsert('profile', { ...person, ...PROFILE, ...weighed, createdAt });
  await copyNights(database, days);
  // In real use the write-ahead log never grows as long as after these changes.
  await database.all('PRAGMA wal_checkpoint(TRUNCATE)', []);
}

import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync, type SQLInputValue } from 'node:sqlite';
import type { Statement } from '@/platform/database/types';
import { getNights } from '@/sleep/get-nights';
import { addBeverage, getBeverages } from '@/store/beverages';
import { getDayScore } from '@/store/day-scores';
import { addDays, rangeDays, startOfZonedDay } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { getMeals } from '@/store/meals';
import { SqliteStore } from '@/store/sqlite-store';
import { openTestDatabase } from '@/testing/database';
import { stepSamples } from '@/testing/lived/body';
import { livedDay } from '@/testing/lived/days';
import { HEAVY_USER, liveForYears } from '@/testing/lived/heavy-user';
import { recordStatements } from '@/testing/recorded-database';
import { importSamples } from '@/testing/samples';
import { ROUNDS, type Row, timed } from './row';

const TODAY = '2026-12-31';
const MONTH_AGO = addDays(TODAY, -29);

/** Times the statements that a task sent, prepared once and run without the store. */
function replay(sql: DatabaseSync, sent: readonly Statement[]) {
  const prepared = sent.map(({ text, params }) => ({
    statement: sql.prepare(text),
    values: params as SQLInputValue[],
  }));
  const writes = sent.some(({ text }) => !text.startsWith('SELECT'));
  return () => {
    if (writes) sql.exec('BEGIN IMMEDIATE');
    for (const { statement, values } of prepared) statement.all(...values);
    if (writes) sql.exec('COMMIT');
  };
}

export async function bench(years = 10): Promise<Row[]> {
  const folder = mkdtempSync(join(tmpdir(), 'ovra-bench-'));
  const file = join(folder, 'ovra.db');
  const plain = openTestDatabase(file);
  const { database, sent } = recordStatements(plain);
  const store = new SqliteStore({ open: async () => database });
  const { ownerId, timeZone } = HEAVY_USER;
  const createdAt = startOfZonedDay(TODAY, timeZone).toISOString();
  await liveForYears(database, { ownerId, createdAt }, 365 * years, TODAY);
  await store.init();

  const scoring = {
    profile: null,
    stepsTarget: 8000,
    workoutId: 'taichi-open-close',
    timeZone,
    now: new Date(),
  };
  const container = { kind: 'glass', labelKey: 'hydration.container.glass', volumeMl: 250 };
  const month = rangeDays(MONTH_AGO, TODAY);
  const tasks: Record<string, (round: number) => Promise<unknown>> = {
    "a day's meals": () => getMeals(store, ownerId, TODAY),
    "a day's drinks": () => getBeverages(store, ownerId, TODAY),
    "a day's score": () => getDayScore(store, ownerId, TODAY, scoring),
    '30 days of steps': () => getDailySteps(store, ownerId, MONTH_AGO, TODAY, timeZone),
    '30 measured nights': () => getNights(store, ownerId, MONTH_AGO, TODAY),
    // Each round has new values, since unchanged ones are not written.
    'importing 30 days of samples': (round) =>
      importSamples(
        store,
        month.flatMap((date) => stepSamples(livedDay(HEAVY_USER, date), round + 100)),
        timeZone,
      ),
    'a glass of water saved': () =>
      addBeverage(store, { ownerId, date: TODAY, container, timezone: timeZone }),
  };

  const rows: Row[] = [];
  for (const [what, task] of Object.entries(tasks)) {
    const ms = await timed(task);
    sent.length = 0;
    await task(ROUNDS);
    const sql = new DatabaseSync(file);
    const floorMs = await timed(replay(sql, sent));
    sql.close();
    rows.push({ what, ms, floor: `its ${sent.length} statements alone`, floorMs });
  }
  plain.close();
  rmSync(folder, { recursive: true });
  return rows;
}

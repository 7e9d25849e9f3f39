import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { getFoodFavoriteFolders, getFoodFavorites } from '@/meals/favorites';
import { getMealTemplates } from '@/meals/fixed-meals';
import { getFoodQuickAccess } from '@/meals/food-usage';
import { readSmokingBackgroundConfig } from '@/quick-actions/quick-action-config';
import { activeNightRecord } from '@/sleep/active-night/active-night-record';
import { getSleepAlarms } from '@/sleep/alarm/sleep-alarms';
import { stepsTaskRecord } from '@/steps/background/background-steps-config';
import { getSupplementReminders } from '@/supplements/supplement-reminders';
import { openTestDatabase } from '@/testing/database';
import { getManualActivities } from './activities';
import { getActiveGoals } from './goals';
import { getHydration } from './hydration';
import { SCHEMA_VERSION_KEY } from './keys';
import { getMeals, totalsFromMeals } from './meals';
import { getProfile } from './profile';
import { readRecord } from './records';
import type { TableName } from './schema';
import { storedSettings } from './settings';
import { SqliteStore } from './sqlite-store';
import type { Store } from './types';

const ownerId = 'noa';
const date = '2026-12-31';

/** A database as the first released version wrote it. */
async function openReleasedDatabase() {
  const database = openTestDatabase();
  await database.execute(readFileSync('src/store/released-record.sql', 'utf8'));
  const rowsOf = (table: string) => database.all(`SELECT * FROM "${table}"`, []);
  const tables = await database.all(
    `SELECT "name" FROM "sqlite_master" WHERE "type" = 'table'`,
    [],
  );
  const written = await Promise.all(
    tables.map(async ({ name }) => ({ name: name as TableName, rows: await rowsOf(String(name)) })),
  );
  const store = new SqliteStore({ open: async () => database });
  await store.init();
  return { store, written: written.filter(({ rows }) => rows.length > 0) };
}

test('every stored value of a released database can still be read', async () => {
  const { store, written } = await openReleasedDatabase();
  for (const { name, rows } of written) {
    const values = (await store.all(name)).map((row) =>
      Object.fromEntries(
        Object.entries(row).map(([column, value]) => [
          column,
          value !== null && typeof value === 'object' ? JSON.stringify(value) : value,
        ]),
      ),
    );
    // The version is written again with each upgrade.
    const kept = rows.filter(({ key }) => key !== SCHEMA_VERSION_KEY);
    expect(values, name).toEqual(
      expect.arrayContaining(kept.map((row) => expect.objectContaining(row))),
    );
  }
});

test.each<{ what: string; read: (store: Store) => Promise<unknown>; gives: object }>([
  {
    what: 'the settings',
    read: (store) => readRecord(store, storedSettings),
    gives: { theme: 'dark', textScale: 1.3, studioAppearanceByOwner: { noa: 'female' } },
  },
  {
    what: 'the alarms',
    read: (store) => getSleepAlarms(store, ownerId),
    gives: [{ id: 'work', enabled: true, wakeTime: '06:15', sound: 'pulse' }],
  },
  {
    what: 'the night in progress',
    read: (store) => readRecord(store, activeNightRecord(ownerId)),
    gives: { ownerId, startedAt: Date.parse(`${date}T20:00:00.000Z`) },
  },
  {
    what: 'the medication reminders',
    read: (store) => getSupplementReminders(store, ownerId),
    gives: [{ supplementId: 'supp-1', times: ['08:00'] }],
  },
  {
    what: 'the configuration of the background step task',
    read: (store) => readRecord(store, stepsTaskRecord),
    gives: { ownerId, androidSource: 'phone', stepsTarget: 9000 },
  },
  {
    what: 'the configuration of the quick-action notification',
    read: readSmokingBackgroundConfig,
    gives: { ownerId, waterContainer: { volumeMl: 250 } },
  },
  {
    what: 'the profile',
    read: (store) => getProfile(store, ownerId),
    gives: { displayName: 'נועה', weightKg: 64.5, flags: ['smoker'] },
  },
  {
    what: 'the goals',
    read: (store) => getActiveGoals(store, ownerId),
    gives: [{ domain: 'steps', value: 9000 }],
  },
  {
    what: 'the meals',
    read: async (store) => totalsFromMeals(await getMeals(store, ownerId, date)),
    gives: { kcal: 118, proteinG: 13, unconfirmedCount: 1 },
  },
  {
    what: 'the drinks',
    read: (store) => getHydration(store, ownerId, date),
    gives: { beveragesMl: 250, entryCount: 1 },
  },
  {
    what: 'an activity',
    read: (store) => getManualActivities(store, ownerId, date, 'Asia/Jerusalem'),
    gives: [{ type: 'walk', durationMinutes: 30 }],
  },
  {
    what: 'the favourite foods',
    read: (store) => getFoodFavorites(store, ownerId),
    gives: [{ defaultAmountG: 120, product: { code: 'ovra:cottage' } }],
  },
  {
    what: 'their folders',
    read: (store) => getFoodFavoriteFolders(store, ownerId),
    gives: { 'ovra:cottage': 'breakfast' },
  },
  {
    what: 'the foods used last',
    read: (store) => getFoodQuickAccess(store, ownerId),
    gives: { recent: [{ lastAmountG: 120, useCount: 1 }] },
  },
  {
    what: 'the fixed meals',
    read: (store) => getMealTemplates(store, ownerId),
    gives: [{ title: 'ארוחת בוקר', items: [{ amount: 120, kcal: 117.6, isBeverage: false }] }],
  },
])('a released database still gives $what', async ({ read, gives }) => {
  const { store } = await openReleasedDatabase();
  expect(await read(store)).toMatchObject(gives);
});

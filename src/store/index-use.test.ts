import { expect, test } from 'vitest';
import { readInsights } from '@/insights/read-insights';
import { openTestDatabase } from '@/testing/database';
import { recordStatements } from '@/testing/recorded-database';
import { importSamples } from '@/testing/samples';
import type { TestStore } from '@/testing/stores';
import { addBeverage, getBeverages } from './beverages';
import { getDayScore, getWeekScores } from './day-scores';
import { getDailySteps } from './health-samples';
import { getMeals } from './meals';
import { SqliteStore } from './sqlite-store';
import type { Store } from './types';

const ownerId = 'ada';
const date = '2026-03-03';
const timeZone = 'Asia/Jerusalem';
const scoring = { profile: null, stepsTarget: 8000, workoutId: null, timeZone, now: new Date() };
const container = { kind: 'glass', labelKey: 'hydration.container.glass', volumeMl: 250 };
const walk = {
  id: 'walk',
  ownerId,
  metric: 'steps',
  sourceRecordId: 'walk',
  source: { sourceId: 'phone', kind: 'phone', displayName: 'הטלפון', version: null },
  startAt: `${date}T08:00:00.000Z`,
  endAt: `${date}T09:00:00.000Z`,
  value: 1000,
  unit: 'count',
  receivedAt: `${date}T10:00:00.000Z`,
  revision: 1,
} as const;

test.each<{ what: string; work: (store: Store) => Promise<unknown> }>([
  { what: "a day's meals", work: (store) => getMeals(store, ownerId, date) },
  { what: "a day's drinks", work: (store) => getBeverages(store, ownerId, date) },
  { what: "a day's score", work: (store) => getDayScore(store, ownerId, date, scoring) },
  { what: "a week's scores", work: (store) => getWeekScores(store, ownerId, date, scoring) },
  { what: 'insights', work: (store) => readInsights(store, ownerId, date, 30, scoring) },
  { what: 'steps', work: (store) => getDailySteps(store, ownerId, date, date, timeZone) },
  { what: 'an import', work: (store) => importSamples(store, [walk], timeZone) },
  {
    what: 'a glass of water',
    work: (store) => addBeverage(store, { ownerId, date, container, timezone: timeZone }),
  },
])('$what: every query uses an index', async ({ work }) => {
  const plain = openTestDatabase();
  const { database, sent } = recordStatements(plain);
  const store: TestStore = new SqliteStore({ open: async () => database });
  await store.init();
  await store.upsert('meal', { id: 'm', ownerId, date });
  sent.length = 0;

  await work(store);

  expect(sent.length).toBeGreaterThan(0);
  for (const { text, params } of sent) {
    const plan = await plain.all(`EXPLAIN QUERY PLAN ${text}`, params);
    expect(plan.filter(({ detail }) => /^SCAN [a-z]/.test(String(detail)))).toEqual([]);
  }
});

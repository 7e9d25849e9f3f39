import { expect, test } from 'vitest';
import { EXERCISES } from '@/catalogue';
import { openTestDatabase } from '@/testing/database';
import { testMealItem } from '@/testing/foods';
import type { TestStore } from '@/testing/stores';
import { addBeverage, removeBeverage } from './beverages';
import { seedDemo } from './demo-seed';
import { updateMeal } from './meal-edit';
import { createConfirmedMeal } from './meals';
import { withWorkoutOwnerLock } from './owner-lock';
import type { TableName } from './schema';
import { TABLES } from './schema';
import { SqliteStore } from './sqlite-store';
import type { Store } from './types';
import { saveWeight } from './weight';
import { finishSession, startSession } from './workout-sessions';

const owner = { ownerId: 'dana', timezone: 'Asia/Jerusalem' };
const date = '2026-03-01';
const cup = { kind: 'cup', labelKey: 'cup', volumeMl: 200 };
const lunch = { ...owner, title: 'צהריים', shareMode: 'private', items: [testMealItem()] } as const;

async function record(store: TestStore) {
  const now = new Date('2026-03-01T10:00:00.000Z');
  const workoutId = EXERCISES[0]?.id ?? '';
  await store.upsert('profile', { ownerId: owner.ownerId, displayName: 'דנה', revision: 1 });
  const { meal } = await createConfirmedMeal(store, {
    ...lunch,
    date,
    slot: 'lunch',
    photoUri: null,
    now,
  });
  const drink = await addBeverage(store, { ...owner, date, container: cup });
  const session = await withWorkoutOwnerLock(store, owner.ownerId, (store) =>
    startSession(store, { ...owner, workoutId, date, planned: true }),
  );
  return { mealId: meal.id, drinkId: drink.id, sessionId: session.id };
}

type Recorded = Awaited<ReturnType<typeof record>>;
type Case = {
  what: string;
  failsAt: TableName;
  write: (store: Store, ids: Recorded) => Promise<unknown>;
};

const cases: Case[] = [
  {
    what: 'a finished workout',
    failsAt: 'feed_event',
    write: (store, { sessionId }) =>
      withWorkoutOwnerLock(store, owner.ownerId, (store) =>
        finishSession(store, {
          ...owner,
          sessionId,
          completedUnits: 1,
          difficulty: 'easy',
          discomfortNote: null,
          shareToFeed: true,
        }),
      ),
  },
  {
    what: 'an edited meal',
    failsAt: 'meal',
    write: (store, { mealId }) => updateMeal(store, { ...lunch, mealId, expectedRevision: 1 }),
  },
  {
    what: 'a removed drink',
    failsAt: 'outbox_operation',
    write: (store, { drinkId }) => removeBeverage(store, owner.ownerId, drinkId, owner.timezone),
  },
  { what: 'the example person', failsAt: 'habit_log', write: (store) => seedDemo(store) },
  {
    what: 'a weight',
    failsAt: 'profile',
    write: (store) => saveWeight(store, { ...owner, valueKg: 70, measuredAt: date }),
  },
];

test.each(cases)('$what is stored wholly or not at all, and can be tried again', async (row) => {
  const database = openTestDatabase();
  const store = new SqliteStore({ open: async () => database });
  await store.init();
  const ids = await record(store);
  const everything = () => Promise.all(TABLES.map(({ name }) => store.all(name)));
  const before = await everything();
  await database.execute(
    `CREATE TRIGGER full BEFORE INSERT ON "${row.failsAt}" BEGIN SELECT RAISE(ABORT, 'full'); END`,
  );

  await expect(row.write(store, ids)).rejects.toThrow('full');
  expect(await everything()).toEqual(before);

  await database.execute('DROP TRIGGER full');
  await row.write(store, ids);
  expect(await everything()).not.toEqual(before);
});

/*
 * Checks liveThrough against a real test database: that it respects what the owner entered or
 * removed, whom it gives cigarettes, and for which days it adds steps. Each test sets up a profile
 * with begin, stores what matters to it, and then fills three days that end on the evening of a
 * fixed date.
 */
import { expect, test } from 'vitest';
import { isSmoker } from '@/profile/smoking-status';
import { getDailySteps } from '@/store/health-samples';
import { SETTINGS_KEY } from '@/store/keys';
import { SqliteStore } from '@/store/sqlite-store';
import { openTestDatabase } from '@/testing/database';
import type { TestRow, TestStore } from '@/testing/stores';
import { liveThrough } from './live-through';

const ownerId = 'noa';
const timezone = 'Asia/Jerusalem';
const [yesterday, today] = ['2027-01-02', '2027-01-03'] as const;

/**
 * Returns the filling as a function, so that a test can first store something and can fill more
 * than once. The given profile is spread last and overrides the defaults. The filling ends at
 * 18:30 UTC, which is 20:30 in Jerusalem in January.
 */
async function begin(profile: TestRow<'profile'> = {}) {
  const record = openTestDatabase();
  const store: TestStore = new SqliteStore({ open: async () => record });
  await store.init();
  const createdAt = `${today}T08:00:00.000Z`;
  await store.upsert('profile', { ownerId, timezone, createdAt, ...profile });
  const fill = () => liveThrough(record, ownerId, new Date(`${today}T18:30:00.000Z`), 3);
  return { store, fill };
}

test('keeps what the owner said and changed', async () => {
  const { store, fill } = await begin();
  await store.upsert('smoke_free_day', { id: 'mark', ownerId, date: today });
  await fill();
  const dates = (await store.all('cigarette_entry', {})).map(({ date }) => date);
  // Of the three days, only the one marked as smoke-free has no cigarettes.
  expect([...new Set(dates)]).toEqual(['2027-01-01', yesterday]);

  // The second filling finds the meal already stored, so it must not bring back the item that was
  // removed from it.
  const items = await store.all('meal_item', {});
  await store.removeWhere('meal_item', { id: items[0]?.id ?? '' });
  await fill();
  expect(await store.count('meal_item', {})).toBe(items.length - 1);
});

test.each([
  { who: 'an adult', profile: { ageYears: 30 }, smokes: true },
  { who: 'a non-smoker', profile: { flags: ['nonSmoker'] }, smokes: false },
  { who: 'a child', profile: { ageYears: 15 }, smokes: false },
  { who: 'a pregnant woman', profile: { flags: ['pregnancy'] }, smokes: false },
])('takes $who for a smoker: $smokes', async ({ profile, smokes }) => {
  const { store, fill } = await begin(profile);
  await fill();
  expect(isSmoker(await store.get('profile', ownerId))).toBe(smokes);
  // The stored profile and the entries must agree: no cigarettes for somebody who isn't taken for
  // a smoker.
  expect((await store.count('cigarette_entry', { ownerId })) > 0).toBe(smokes);
});

test("has steps for the days before the phone's own counter was switched on", async () => {
  const { store, fill } = await begin();
  // With the phone as source, today's steps are left to its counter, so only the two days before
  // are expected.
  const settings = { androidStepSourceByOwner: { [ownerId]: 'phone' } };
  await store.upsert('app_meta', { key: SETTINGS_KEY, value: JSON.stringify(settings) });
  await fill();
  const steps = await getDailySteps(store, ownerId, '2027-01-01', today, timezone);
  expect([...steps.keys()]).toEqual(['2027-01-01', yesterday]);
});

/*
 * Runs the saving and reading of sleep entries against every listed store backend. A small helper
 * saves a night of which just the two times and the date vary, and each test starts from an empty
 * store.
 */
import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { getSleepWeek, saveSleep } from './sleep-entries';
import type { Store } from './types';

const ownerId = 'dana';

const save = (store: Store, asleep: string | null, woke: string | null, date = '2026-03-04') =>
  saveSleep(store, {
    ownerId,
    date,
    inBedAt: null,
    estimatedAsleepAt: asleep,
    wokeAt: woke,
    awakenings: 1,
    morningFeel: 'good',
  });

const evening = '2026-03-03T21:00:00.000Z';
const morning = '2026-03-04T04:30:00.000Z';

// The evening and the morning are 7.5 hours apart, hence 450 minutes. Swapped or incomplete times
// are still saved, with a null duration.
describe.each(stores)('sleep in the $backend store', ({ emptyStore }) => {
  test.each([
    { asleep: evening, woke: morning, minutes: 450 },
    { asleep: morning, woke: evening, minutes: null },
    { asleep: null, woke: morning, minutes: null },
  ])('from $asleep to $woke are $minutes minutes', async ({ asleep, woke, minutes }) => {
    const store = await emptyStore();
    await save(store, asleep, woke);
    expect(await store.all('sleep_entry')).toMatchObject([{ durationMinutes: minutes }]);
  });

  test('saving a day again changes its entry, and leaves what was measured alone', async () => {
    const store = await emptyStore();
    await store.upsert('sleep_entry', { id: 'm', ownerId, date: '2026-03-04', source: 'measured' });
    await save(store, evening, morning);
    // In descending order "measured" comes before "manual", so the second row is the entry just
    // saved.
    const [, first] = await store.all('sleep_entry', {
      orderBy: { column: 'source', direction: 'desc' },
    });
    await save(store, null, morning);

    const entries = await store.all('sleep_entry', { where: { source: 'manual' } });
    // The same id with revision 2 shows that the row was replaced, not added; the duration is null
    // because the second save has no time of falling asleep.
    expect(entries).toMatchObject([{ id: first?.id, revision: 2, durationMinutes: null }]);
  });

  test('a week runs from Sunday to Saturday', async () => {
    const store = await emptyStore();
    // The first and last dates lie one day outside the week of 4 March on either side, so both
    // borders are tested.
    for (const day of ['2026-02-28', '2026-03-01', '2026-03-07', '2026-03-08']) {
      await save(store, null, null, day);
    }
    const week = await getSleepWeek(store, ownerId, '2026-03-04');
    expect(week.map(({ date }) => date).sort()).toEqual(['2026-03-01', '2026-03-07']);
  });
});

import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { DEFAULT_TIMEZONE } from './days';
import { DEMO_GROUP_ID, DEMO_OWNER_ID } from './demo';
import { seedDemo } from './demo-seed';
import { SETTINGS_KEY } from './keys';
import { saveProfile } from './profile';

const ownerId = DEMO_OWNER_ID;

const ROWS = { profile: 1, supplement: 2, meal: 0, feed_event: 0, group_member: 0 } as const;

describe.each(stores)('the example person in the $backend store', ({ emptyStore }) => {
  test('is written once, in place of earlier ones, and takes nothing from anybody', async () => {
    const store = await emptyStore();
    const inGroup = { groupId: DEMO_GROUP_ID, isDemo: 0 } as const;
    await store.upsert('app_meta', { key: SETTINGS_KEY, value: '{"textScale":2}' });
    await store.upsertMany('meal', [
      { id: 'grace', ownerId: 'grace' },
      { id: 'old', ownerId },
    ]);
    await store.upsert('feed_event', { id: 'grace', actorId: 'grace', ...inGroup });
    await store.upsert('group_member', { id: 'old', userId: 'old', ...inGroup, isDemo: 1 });
    const graces = await Promise.all([
      store.get('meal', 'grace'),
      store.get('feed_event', 'grace'),
    ]);

    await Promise.all([
      seedDemo(store),
      saveProfile(store, { ownerId: 'grace' }, DEFAULT_TIMEZONE),
      seedDemo(store),
    ]);
    const person = await store.get('profile', ownerId);
    await seedDemo(store);

    expect(await store.get('profile', ownerId)).toEqual(person);
    expect(await store.get('app_meta', SETTINGS_KEY)).toMatchObject({ value: '{"textScale":2}' });
    expect([await store.get('meal', 'grace'), await store.get('feed_event', 'grace')]).toEqual(
      graces,
    );
    const counts = await Promise.all(
      Object.keys(ROWS).map(async (table) => {
        const rows = await store.all(table as keyof typeof ROWS);
        return [table, rows.filter((row) => !JSON.stringify(row).includes('grace')).length];
      }),
    );
    expect(Object.fromEntries(counts)).toEqual(ROWS);
  });
});

import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { saveProfile } from './profile';
import { saveWeight } from './weight';

const ownerId = 'dana';

describe.each(stores)('weight in the $backend store', ({ emptyStore }) => {
  test('saving again replaces the weight of the day, and the profile follows', async () => {
    const store = await emptyStore();
    await store.upsert('profile', { ownerId, displayName: 'דנה', revision: 1 });
    await saveWeight(store, { ownerId, valueKg: 70, measuredAt: '2026-03-01' });
    await saveWeight(store, { ownerId, valueKg: 69.5, measuredAt: '2026-03-01' });

    expect(await store.all('body_measurement')).toMatchObject([{ value: 69.5, revision: 2 }]);
    expect(await store.get('profile', ownerId)).toMatchObject({
      displayName: 'דנה',
      weightKg: 69.5,
      weightMeasuredAt: '2026-03-01',
      revision: 3,
    });
  });

  test('the weight from onboarding is kept as the first measurement', async () => {
    const store = await emptyStore();
    const setUp = { weightKg: 68, weightMeasuredAt: '2026-03-01' };
    await store.upsert('profile', { ownerId, ...setUp, revision: 1 });
    for (const [valueKg, measuredAt] of [
      [68.4, '2026-03-02'],
      [68.6, '2026-03-03'],
    ] as const) {
      await saveWeight(store, { ownerId, valueKg, measuredAt });
    }
    const weights = await store.all('body_measurement', { orderBy: { column: 'measuredAt' } });
    expect(weights.map(({ value }) => value)).toEqual([68, 68.4, 68.6]);
  });

  test('saves concurrently with a change of the profile', async () => {
    const store = await emptyStore();
    await saveProfile(store, { ownerId, weightKg: 80 }, 'UTC');
    const weight = { ownerId, valueKg: 70, measuredAt: '2026-03-01' };
    await Promise.all([
      saveWeight(store, weight),
      saveProfile(store, { ownerId, displayName: 'דנה' }, 'UTC'),
      saveWeight(store, weight),
    ]);

    expect(await store.all('body_measurement')).toHaveLength(1);
    expect(await store.get('profile', ownerId)).toMatchObject({ displayName: 'דנה', weightKg: 70 });
  });

  test.each([
    { valueKg: 500.1, measuredAt: '2026-03-01' },
    { valueKg: 0.9, measuredAt: '2026-03-01' },
    { valueKg: Number.NaN, measuredAt: '2026-03-01' },
    { valueKg: 70, measuredAt: '2026-02-29' },
  ])('$valueKg kg on $measuredAt is refused', async (input) => {
    const store = await emptyStore();
    await expect(saveWeight(store, { ownerId, ...input })).rejects.toThrow(
      'invalid weight measurement',
    );
    expect(await store.all('body_measurement')).toEqual([]);
  });
});

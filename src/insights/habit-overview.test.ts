import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { loadHabitOverview } from './habit-overview';

const ownerId = 'dana';
const [sunday, monday, tuesday] = ['2026-03-01', '2026-03-02', '2026-03-03'] as const;
const deletedAt = '2026-03-04T08:00:00.000Z';

describe.each(stores)('the habits in the $backend store', ({ emptyStore }) => {
  test('count confirmed and undeleted entries of the given days', async () => {
    const store = await emptyStore();
    const row = (id: string, date: string) => ({ id, ownerId, date });
    await store.change([
      {
        into: 'meal',
        rows: [
          { ...row('breakfast', sunday), status: 'confirmed' },
          { ...row('lunch', sunday), status: 'confirmed' },
          { ...row('draft', monday), status: 'draft' },
          { ...row('day before', '2026-02-28'), status: 'confirmed' },
          { ...row('of another', monday), ownerId: 'noa', status: 'confirmed' },
        ],
      },
      {
        into: 'beverage_entry',
        rows: [
          { ...row('tea', sunday), volumeMl: 250 },
          { ...row('nothing', monday), volumeMl: 0 },
          { ...row('mistake', tuesday), volumeMl: 500, deletedAt },
        ],
      },
      {
        into: 'cigarette_entry',
        rows: [row('one', sunday), row('two', sunday), { ...row('undone', tuesday), deletedAt }],
      },
      { into: 'smoke_free_day', rows: [row('free', sunday), row('free too', monday)] },
    ]);

    expect(await loadHabitOverview(store, ownerId, [sunday, monday, tuesday])).toEqual({
      mealCount: 2,
      mealDays: 1,
      drinkDays: 1,
      recordedMl: 250,
      smokingDays: [
        { date: sunday, value: 2 },
        { date: monday, value: 0 },
        { date: tuesday, value: null },
      ],
    });
  });
});

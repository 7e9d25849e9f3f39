import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { addManualActivity, getManualActivities } from './activities';

const timezone = 'Asia/Jerusalem';

describe.each(stores)('activities in the $backend store', ({ emptyStore }) => {
  test('are listed on the day they began on in the given time zone', async () => {
    const store = await emptyStore();
    const starts = [
      '2026-02-28T21:59:00.000Z',
      '2026-02-28T22:30:00.000Z',
      '2026-03-01T22:00:00.000Z',
    ];
    for (const startAt of starts) {
      await addManualActivity(store, {
        ownerId: 'dana',
        type: 'walk',
        startAt,
        durationMinutes: 30,
        timezone,
      });
    }

    const found = await getManualActivities(store, 'dana', '2026-03-01', timezone);

    expect(found).toMatchObject([{ startAt: starts[1], distanceMeters: null, note: null }]);
  });
});

import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { findDuplicate, getLabResults } from './lab-results';
import { getLabTrends } from './lab-trends';

const glucose = {
  id: 'g',
  ownerId: 'dana',
  analyteId: 'glucose',
  rawName: 'גלוקוז',
  sampledAt: '2026-05-15',
  originalValue: 95,
  originalUnit: 'mg/dL',
  reviewStatus: 'confirmed',
};

describe.each(stores)('laboratory results in the $backend store', ({ emptyStore }) => {
  test('are read by owner, and give a trend for each known analyte', async () => {
    const store = await emptyStore();
    await store.upsertMany('lab_result', [
      glucose,
      { ...glucose, id: 'h', analyteId: 'hba1c', reviewStatus: null },
      { ...glucose, id: 'x', analyteId: 'unknown' },
      { ...glucose, id: 's', ownerId: 'someone', analyteId: 'ldl' },
    ]);

    const results = await getLabResults(store, 'dana');
    expect(results.map(({ id }) => id).sort()).toEqual(['g', 'h', 'x']);
    expect(results.find(({ id }) => id === 'h')).toMatchObject({
      reviewStatus: 'draft',
      reportVersion: 1,
    });
    expect(findDuplicate(results, { ...glucose, analyteId: 'hba1c' })?.id).toBe('h');
    expect(findDuplicate(results, { ...glucose, originalValue: 96 })).toBeUndefined();

    expect(await getLabTrends(store, 'dana')).toMatchObject([
      { analyteId: 'glucose', note: 'single-point' },
      { analyteId: 'hba1c', note: 'empty' },
    ]);
  });
});

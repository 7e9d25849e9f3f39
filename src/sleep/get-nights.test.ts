import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { getNight, getNights, getSleptNights, measuredNight, saveNight } from './get-nights';
import { analyzeNight } from './measure/night-analysis';

const ownerId = 'dana';
const date = '2026-02-02';
const startAt = Date.UTC(2026, 1, 1, 21);

function analysisOf(minutes: number) {
  const epochs = Array.from({ length: minutes }, (_, index) => ({
    t: startAt + index * 60_000,
    activity: index < 5 ? 10 : 0,
  }));
  const analysis = analyzeNight(epochs);
  if (!analysis) throw new Error('no night');
  return analysis;
}

const night = { ownerId, date, source: 'sensor', timezone: 'Asia/Jerusalem' } as const;

describe.each(stores)('nights in the $backend store', ({ emptyStore }) => {
  test('reads a night back as saved, with one revision for each save', async () => {
    const store = await emptyStore();
    const rhythm = { startT: startAt, endT: startAt + 60_000, cyclesPerMinute: 15, confidence: 1 };
    const first = await saveNight(store, {
      ...night,
      analysis: analysisOf(100),
      acousticRhythmWindows: [rhythm],
    });
    const second = await saveNight(store, { ...night, analysis: analysisOf(200) });

    expect(await getNight(store, ownerId, date)).toEqual(second);
    expect(second.acousticRhythmWindows).toEqual([rhythm]);
    expect(second).toMatchObject({ revision: 2, createdAt: first.createdAt, asleepMinutes: 200 });
    expect(await getNights(store, ownerId, date, date)).toHaveLength(1);
    expect(await getNights(store, 'noa', date, date)).toEqual([]);
  });

  test('marks nights with too few measured minutes as unusable', async () => {
    const store = await emptyStore();
    await saveNight(store, { ...night, analysis: analysisOf(100) });
    await saveNight(store, { ...night, date: '2026-02-03', analysis: analysisOf(50) });
    const nights = await getSleptNights(store, ownerId, date, '2026-02-03');
    expect(nights.map(({ isUsable }) => isUsable)).toEqual([true, false]);
  });

  test('drops the unreadable parts of a night', async () => {
    const store = await emptyStore();
    const row = measuredNight({ ...night, analysis: analysisOf(100) }, null);
    const epochs = [null, { t: startAt, activity: null }, { t: startAt }, 7];
    await store.upsert('sleep_night', { ...row, epochs, cycles: 'none', audioAnalysis: {} });

    expect(await getNight(store, ownerId, date)).toMatchObject({
      epochs: [],
      cycles: [],
      audioAnalysis: null,
    });
  });
});

/*
 * Checks the night store against each backend in stores, with an empty store for each test. Nights
 * are built from generated epochs through the real analysis, then saved and read back. The cases
 * cover revisions, usability, damaged columns and the replacement of sounds.
 */
import { describe, expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import { analyzeNight } from './measure/night-analysis';
import {
  getNight,
  getNightSoundDates,
  getNightSounds,
  getNights,
  getSleptNights,
  measuredNight,
  saveNight,
  saveNightSounds,
  soundChanges,
} from './night-store';
import type { NightSoundEvent } from './sound/night-audio';

const ownerId = 'dana';
const date = '2026-02-02';
/**
 * Months count from 0, so this is 1 February, 21:00 UTC. That is 23:00 in the night's timezone,
 * the evening before its date.
 */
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

const snore = (startT: number, ms: number): NightSoundEvent => ({
  kind: 'snore',
  startT,
  endT: startT + ms,
  peakDb: -20,
  confidence: 0.74,
});

describe.each(stores)('nights in the $backend store', ({ emptyStore }) => {
  test('reads a night back as saved, with one revision for each save', async () => {
    const store = await emptyStore();
    const rhythm = { startT: startAt, endT: startAt + 60_000, cyclesPerMinute: 15, confidence: 1 };
    const first = await saveNight(store, {
      ...night,
      analysis: analysisOf(100),
      acousticRhythmWindows: [rhythm],
    });
    // Leaves out acousticRhythmWindows, so the stored rhythm must survive the second save.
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
    // 50 minutes is under the 60 that the quality gate asks for.
    expect(nights.map(({ isUsable }) => isUsable)).toEqual([true, false]);
  });

  test('drops the unreadable parts of a night', async () => {
    const store = await emptyStore();
    // Goes around saveNight, so that columns with the wrong shape can be put into the store.
    const row = measuredNight({ ...night, analysis: analysisOf(100) }, null);
    const epochs = [null, { t: startAt, activity: null }, { t: startAt }, 7];
    await store.upsert('sleep_night', { ...row, epochs, cycles: 'none', audioAnalysis: {} });

    expect(await getNight(store, ownerId, date)).toMatchObject({
      epochs: [],
      cycles: [],
      audioAnalysis: null,
    });
  });

  test('replaces all sounds of a night, each with its clip', async () => {
    const store = await emptyStore();
    const endedAt = startAt + 20_000;
    // The last one was heard after the end of the night.
    const events = [snore(9000, 2500), snore(1000, 400), snore(5000, 1000), snore(21_000, 900)];
    // There are fewer clips than events. They are matched by index in the order given here, before
    // any sorting: the sound at 9000 gets a.m4a, the one at 1000 gets b.m4a.
    const segments = [{ startedAt: startAt, events, clipPaths: ['a.m4a', 'b.m4a'] }] as const;
    await store.change(soundChanges(ownerId, date, segments, endedAt));
    const [{ startedAt: recordingStartedAt, ...recording }] = segments;
    const input = { ownerId, date, now: endedAt, recordingStartedAt, ...recording };
    // The same sounds were already written by the change above, so this also shows that a second
    // write replaces them and does not add to them.
    expect(await saveNightSounds(store, input)).toHaveLength(3);

    const sounds = await getNightSounds(store, ownerId, date);
    // Sorted by start: 400 ms would round to 0 but is raised to 1 second, 1000 ms stays 1, and
    // 2500 ms rounds up to 3.
    expect(sounds.map(({ durationSeconds, clipPath }) => [durationSeconds, clipPath])).toEqual([
      [1, 'b.m4a'],
      [1, null],
      [3, 'a.m4a'],
    ]);
    expect(await getNightSoundDates(store, ownerId, date, '2026-02-03')).toEqual([date]);
    // The expiry is seven days after the end of the night, not after the sound.
    expect(sounds[0]).toMatchObject({
      startAt: '2026-02-01T21:00:01.000Z',
      expiresAt: '2026-02-08T21:00:20.000Z',
    });

    // Without segments, the old rows are still deleted and none are added.
    await store.change(soundChanges(ownerId, date, [], endedAt));
    expect(await getNightSounds(store, ownerId, date)).toEqual([]);
  });
});

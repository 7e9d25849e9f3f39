/*
 * Runs against each store backend and checks that saving a night's sounds replaces the earlier
 * ones, and how rows are derived from events.
 */
import { expect, test } from 'vitest';
import { stores } from '@/testing/stores';
import type { NightSoundEvent } from './night-audio';
import { getNightSoundDates, getNightSounds, saveNightSounds, soundChanges } from './sound-store';

const ownerId = 'dana';
const date = '2026-02-02';
const startAt = Date.UTC(2026, 1, 1, 21);

const snore = (startT: number, ms: number): NightSoundEvent => ({
  kind: 'snore',
  startT,
  endT: startT + ms,
  peakDb: -20,
  confidence: 0.74,
});

test.each(stores)(
  'replaces all sounds of a night in the $backend store',
  async ({ emptyStore }) => {
    const store = await emptyStore();
    const endedAt = startAt + 20_000;
    // The last one was heard after the end of the night.
    const events = [snore(9000, 2500), snore(1000, 400), snore(5000, 1000), snore(21_000, 900)];
    // Clips belong to events by index: the one at 9 s gets "a.m4a", the one at 1 s "b.m4a", and
    // the others none.
    const segments = [{ startedAt: startAt, events, clipPaths: ['a.m4a', 'b.m4a'] }] as const;
    // The same sounds are saved again below, and 3 rows rather than 6 show that they were
    // replaced.
    await store.change(soundChanges(ownerId, date, segments, endedAt));
    const [{ startedAt: recordingStartedAt, ...recording }] = segments;
    const input = { ownerId, date, now: endedAt, recordingStartedAt, ...recording };
    expect(await saveNightSounds(store, input)).toHaveLength(3);

    // Sorted by start, not in the order saved. 2500 ms rounds to 3 s, and 400 ms is raised to the
    // minimum of 1 s.
    const sounds = await getNightSounds(store, ownerId, date);
    expect(sounds.map(({ durationSeconds, clipPath }) => [durationSeconds, clipPath])).toEqual([
      [1, 'b.m4a'],
      [1, null],
      [3, 'a.m4a'],
    ]);
    expect(await getNightSoundDates(store, ownerId, date, '2026-02-03')).toEqual([date]);
    expect(sounds[0]).toMatchObject({
      startAt: '2026-02-01T21:00:01.000Z',
      expiresAt: '2026-02-08T21:00:20.000Z',
    });

    // Without segments, only the deletion has an effect.
    await store.change(soundChanges(ownerId, date, [], endedAt));
    expect(await getNightSounds(store, ownerId, date)).toEqual([]);
  },
);

/*
 * Drives the functions that change the night in progress through each backend in `stores`, and
 * reads the result back with `getActiveNight`. Most tests begin a night first, since later changes
 * apply only to a record with the same owner and start. The last one writes raw JSON instead, to
 * reach the fallbacks of the schema.
 */
import { describe, expect, test } from 'vitest';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import type { NightSoundEvent } from '@/sleep/sound/night-audio';
import { activeNightKey } from '@/store/keys';
import { BEDTIME, minute, night } from '@/testing/nights';
import { stores } from '@/testing/stores';
import {
  appendEpochs,
  appendSoundEvents,
  getActiveNight,
  saveInterruptedNightRecording,
  startNight,
  updateNightRecording,
} from './active-night';

const ownerId = 'dana';
const name = { ownerId, startedAt: BEDTIME };
/**
 * `changeNight` compares `startedAt` exactly, so a single millisecond makes this a different night
 * of the same owner.
 */
const another = { ownerId, startedAt: BEDTIME - 1 };
const HOUR_MS = 3_600_000;

const snore = (startT: number): NightSoundEvent => ({
  kind: 'snore',
  startT,
  endT: startT + 1000,
  peakDb: -30,
  confidence: 0.9,
});

describe.each(stores)('a night in progress in the $backend store', ({ emptyStore }) => {
  async function begun() {
    const store = await emptyStore();
    await startNight(store, { ownerId, startedAt: BEDTIME, alarm: DEFAULT_SLEEP_ALARM });
    return store;
  }

  test('collects minutes in their order, and a minute that comes again replaces itself', async () => {
    const store = await begun();
    // Both changes start before either has finished, so one that read the record too early would
    // lose the minutes of the other. The first brings minutes 2 to 4, the second 0 to 2, and its
    // 40 for minute 2 wins because it is applied last.
    await Promise.all([
      appendEpochs(store, name, night(5).slice(2)),
      appendEpochs(store, name, night(3, { 2: 40 })),
    ]);
    const epochs = (await getActiveNight(store, ownerId))?.epochs;
    expect(epochs).toEqual(night(5, { 2: 40 }));
  });

  test('takes nothing that belongs to another night, and gives way to none', async () => {
    const store = await begun();
    const before = await getActiveNight(store, ownerId);
    expect(await appendEpochs(store, another, night(5))).toBe(false);
    expect(await appendSoundEvents(store, another, [snore(0)])).toBe(false);
    await expect(
      startNight(store, { ownerId, startedAt: minute(9), alarm: DEFAULT_SLEEP_ALARM }),
    ).rejects.toThrow('Another night');
    expect(await getActiveNight(store, ownerId)).toEqual(before);
  });

  test('knows when each sound was heard, also of a recording that was cut off', async () => {
    const store = await begun();
    await updateNightRecording(store, name, { uri: 'a.aac', startedAt: minute(1) });
    await appendSoundEvents(store, name, [snore(1000)]);
    await updateNightRecording(store, name, { uri: 'b.aac', startedAt: minute(60) });
    await appendSoundEvents(store, name, [snore(2000)]);
    const second = { uri: 'b.aac', startedAt: minute(60), durationMs: 90_000 };
    // The start equals that of the running recording, so `withRecordingEnded` first turns that one
    // into a segment with `snore(2000)` and no duration. `inOrder` then merges the two by
    // `startedAt`: the events are joined and 90,000 ms takes the place of null.
    await saveInterruptedNightRecording(store, name, { ...second, events: [snore(3000)] });

    expect(await getActiveNight(store, ownerId)).toMatchObject({
      listening: false,
      events: [],
      recordingSegments: [
        { uri: 'a.aac', startedAt: minute(1), durationMs: null, events: [snore(1000)] },
        { ...second, events: [snore(2000), snore(3000)] },
      ],
    });
  });

  test('is forgotten after sixteen hours', async () => {
    const store = await begun();
    const staleAt = async (now: number) => (await getActiveNight(store, ownerId, now))?.stale;
    // The comparison is strict: at exactly sixteen hours the night still counts, and one
    // millisecond later it is stale.
    expect(await staleAt(BEDTIME + 16 * HOUR_MS)).toBe(false);
    expect(await staleAt(BEDTIME + 16 * HOUR_MS + 1)).toBe(true);
  });

  test('is read without what is broken in it', async () => {
    const store = await emptyStore();
    // No segment starts at 5, so the transform moves this one into `recordingSegments`.
    const interruptedRecording = { uri: 'a', startedAt: 5, durationMs: null, events: [snore(0)] };
    const stored = { ownerId, startedAt: BEDTIME, epochs: [null, ...night(2)], alarm: 7 };
    const value = JSON.stringify({ ...stored, interruptedRecording });
    await store.upsert('app_meta', { key: activeNightKey(ownerId), value });

    expect(await getActiveNight(store, ownerId)).toMatchObject({
      epochs: night(2),
      alarm: DEFAULT_SLEEP_ALARM,
      recordingSegments: [interruptedRecording],
    });
  });
});

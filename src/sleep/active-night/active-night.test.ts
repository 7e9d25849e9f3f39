import { describe, expect, test } from 'vitest';
import { HOUR_MS } from '@/platform/time-units';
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
const ref = { ownerId, startedAt: BEDTIME };
const another = { ownerId, startedAt: BEDTIME - 1 };

const snore = (startT: number): NightSoundEvent => ({
  kind: 'snore',
  startT,
  endT: startT + 1000,
  peakDb: -30,
  confidence: 0.9,
});

describe.each(stores)('active night in the $backend store', ({ emptyStore }) => {
  async function startedNight() {
    const store = await emptyStore();
    await startNight(store, { ownerId, startedAt: BEDTIME, alarm: DEFAULT_SLEEP_ALARM });
    return store;
  }

  test('sorts epochs, and replaces one of the same minute', async () => {
    const store = await startedNight();
    await Promise.all([
      appendEpochs(store, ref, night(5).slice(2)),
      appendEpochs(store, ref, night(3, { 2: 40 })),
    ]);
    const epochs = (await getActiveNight(store, ownerId))?.epochs;
    expect(epochs).toEqual(night(5, { 2: 40 }));
  });

  test('accepts no data of another night, and is not replaced by one', async () => {
    const store = await startedNight();
    const before = await getActiveNight(store, ownerId);
    expect(await appendEpochs(store, another, night(5))).toBe(false);
    expect(await appendSoundEvents(store, another, [snore(0)])).toBe(false);
    await expect(
      startNight(store, { ownerId, startedAt: minute(9), alarm: DEFAULT_SLEEP_ALARM }),
    ).rejects.toThrow('Another night');
    expect(await getActiveNight(store, ownerId)).toEqual(before);
  });

  test('keeps the sounds of each recording with it, also of an interrupted one', async () => {
    const store = await startedNight();
    await updateNightRecording(store, ref, { uri: 'a.aac', startedAt: minute(1) });
    await appendSoundEvents(store, ref, [snore(1000)]);
    await updateNightRecording(store, ref, { uri: 'b.aac', startedAt: minute(60) });
    await appendSoundEvents(store, ref, [snore(2000)]);
    const second = { uri: 'b.aac', startedAt: minute(60), durationMs: 90_000 };
    await saveInterruptedNightRecording(store, ref, { ...second, events: [snore(3000)] });

    expect(await getActiveNight(store, ownerId)).toMatchObject({
      listening: false,
      events: [],
      recordingSegments: [
        { uri: 'a.aac', startedAt: minute(1), durationMs: null, events: [snore(1000)] },
        { ...second, events: [snore(2000), snore(3000)] },
      ],
    });
  });

  test('is stale after sixteen hours', async () => {
    const store = await startedNight();
    const staleAt = async (now: number) => (await getActiveNight(store, ownerId, now))?.stale;
    expect(await staleAt(BEDTIME + 16 * HOUR_MS)).toBe(false);
    expect(await staleAt(BEDTIME + 16 * HOUR_MS + 1)).toBe(true);
  });

  test('is read without its unreadable parts', async () => {
    const store = await emptyStore();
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

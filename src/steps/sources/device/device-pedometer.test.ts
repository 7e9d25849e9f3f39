/*
 * Runs the step counting from raw motion readings up to the adapter, with invented sensors instead
 * of a device. `walk` and `still` make the readings. The browser tests push them through a
 * captured listener and use a map as the page's storage, so that a second adapter behaves like a
 * page after a reload. The phone tests replace the pedometer by a formula and freeze the clock,
 * which makes the day boundaries predictable.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { MotionReading, PageMotion, Pedometer } from '@/platform/step-sensors/types';
import { DevicePedometerAdapter } from './device-pedometer-adapter';
import { countSteps, StepDetector } from './step-detector';

const GRAVITY = 9.81;

/**
 * A phone in a pocket: each step is a wave of 3 m/s² on top of gravity, with 50 readings a second.
 */
function walk(steps: number, { from = 0, stepMs = 550 } = {}): MotionReading[] {
  // One reading every 20 ms: `walk(7)` lasts 7 × 550 = 3850 ms, which gives 193 readings.
  return Array.from({ length: Math.round((steps * stepMs) / 20) }, (_, index) => {
    const t = index * 20;
    return { t: from + t, x: 0, y: 0, z: GRAVITY + 3 * Math.sin((2 * Math.PI * t) / stepMs) };
  });
}

describe('the step detector', () => {
  test('confirms the first four steps together, then each one', () => {
    const detector = new StepDetector();
    const confirmed = walk(7).map((reading) => detector.push(reading));
    // Three steps are held back until a fourth confirms the walk, so the first positive answer is
    // 4 and the sum is 7.
    expect(confirmed.filter((steps) => steps > 0)).toEqual([4, 1, 1, 1]);
    expect(detector.total).toBe(7);
  });

  // The 40 fast peaks last 8 seconds, and 20 steps are expected, one every 400 ms. The two walks
  // lie more than seven seconds apart, so their three steps each must not add up to a confirmed
  // walk. The reading with NaN must neither count nor spoil the steps around it.
  test.each([
    { what: 'three steps', readings: walk(3), steps: 0 },
    { what: 'a phone lying still', readings: walk(0).concat(still(5000)), steps: 0 },
    { what: '40 peaks, too fast for steps', readings: walk(40, { stepMs: 200 }), steps: 20 },
    { what: 'two walks with a gap', readings: [...walk(3), ...walk(3, { from: 9000 })], steps: 0 },
    {
      what: 'a reading without an axis',
      readings: walk(6).map((reading, index) =>
        index === 60 ? { ...reading, x: Number.NaN } : reading,
      ),
      steps: 6,
    },
  ])('counts $steps steps in $what', ({ readings, steps }) => {
    expect(countSteps(readings)).toBe(steps);
  });
});

/**
 * A function declaration is hoisted, so the table above can call it although it stands below.
 */
function still(ms: number): MotionReading[] {
  return Array.from({ length: ms / 20 }, (_, index) => ({ t: index * 20, x: 0, y: 0, z: GRAVITY }));
}

const dana = { ownerId: 'dana', timeZone: 'Asia/Jerusalem' };
const range = { ...dana, metric: 'steps', from: '2026-03-10', to: '2026-03-10' } as const;

describe('in a browser', () => {
  // Set when the adapter starts to listen, so a test must await a successful `startLive` before it
  // calls this.
  let move: (reading: MotionReading) => void;
  const texts = new Map<string, string>();
  const motion: PageMotion = {
    isSupported: () => true,
    // True, so that `startLive` must refuse until the permission has been granted.
    needsPermission: () => true,
    requestPermission: async () => 'granted',
    listen(onReading) {
      move = onReading;
      return () => undefined;
    },
    canKeepAwake: () => false,
    keepAwake: async () => () => undefined,
    readText: (key) => texts.get(key) ?? null,
    writeText: (key, text) => (text === null ? texts.delete(key) : texts.set(key, text)),
  };
  const adapter = () => new DevicePedometerAdapter({ mode: 'browser', motion });

  beforeEach(() => {
    texts.clear();
    // 08:20 UTC is 10:20 in Jerusalem, so steps counted now belong to hour 10 of 10 March.
    vi.useFakeTimers({ now: new Date('2026-03-10T08:20:00Z') });
  });

  test('counts after a tap, and keeps the steps after a reload', async () => {
    const counting = adapter();
    const live = { ...dana, onUpdate: vi.fn() };
    // Without a permission there is no listener yet, and null tells the caller to ask for a tap.
    expect(await counting.startLive(live)).toBeNull();
    expect(await counting.requestSensorPermission()).toBe('granted');
    const stop = await counting.startLive(live);
    for (const reading of walk(10)) move(reading);
    expect(await counting.getStatus()).toMatchObject({
      availability: 'foreground-only',
      isLiveConnection: true,
      noteKey: 'health.status.browserCounting',
    });
    stop?.();
    expect(live.onUpdate).toHaveBeenCalled();

    // A new adapter shares just the stored texts with the first one, so the 10 steps must have
    // been written there. Hour 10 in Jerusalem runs from 08:00 to 09:00 UTC.
    expect(await adapter().readRange(range)).toMatchObject([
      {
        sourceRecordId: '2026-03-10#10',
        value: 10,
        startAt: '2026-03-10T08:00:00.000Z',
        endAt: '2026-03-10T09:00:00.000Z',
      },
    ]);
  });

  test('deletes the stored steps when the access is revoked', async () => {
    texts.set(
      'ovra.pedometer.v1.dana',
      JSON.stringify({ v: 1, buckets: { '2026-03-10#7': 40.4, '2026-03-10#8': -2 } }),
    );
    const counting = adapter();
    // The stored 40.4 is rounded to 40, and the hour with a negative count gives no sample.
    expect(await counting.readRange(range)).toMatchObject([{ value: 40 }]);
    await counting.revoke();
    expect(await counting.readRange(range)).toEqual([]);
    expect(await counting.getStatus()).toMatchObject({ noteKey: 'health.status.revoked' });
    // The empty read above would also follow from the revoked flag; the empty map is what proves
    // the deletion.
    expect(texts.size).toBe(0);
  });

  test('ignores steps stored in another format', async () => {
    texts.set('ovra.pedometer.v1.dana', JSON.stringify({ v: 2, buckets: { '2026-03-10#7': 40 } }));
    expect(await adapter().readRange(range)).toEqual([]);
  });
});

describe('a phone’s own pedometer', () => {
  test('is missing on Android', async () => {
    const adapter = new DevicePedometerAdapter({ mode: 'phone', pedometer: null });
    expect(await adapter.getStatus()).toMatchObject({ noteKey: 'health.status.noPedometer' });
    expect(await adapter.requestPermissions()).toBe('not-applicable');
    expect(await adapter.startLive({ ...dana, onUpdate: () => undefined })).toBeNull();
  });

  test('returns the last seven days', async () => {
    vi.useFakeTimers({ now: new Date('2026-03-10T10:00:00Z') });
    const pedometer: Pedometer = {
      isAvailable: async () => true,
      readPermission: async () => 'granted',
      requestPermission: async () => 'granted',
      // One step for each hour of the window, so a value shows directly how much of a day was
      // asked for.
      countSteps: async (start, end) => (end.getTime() - start.getTime()) / 3_600_000,
      watch: () => () => undefined,
    };
    const adapter = new DevicePedometerAdapter({ mode: 'phone', pedometer });
    // The clock stands at 12:00 in Jerusalem, so seven days back is noon on 3 March. That day and
    // today give 12 hours each, the days between give 24, and 2 and 11 March fall outside and are
    // left out.
    const samples = await adapter.readRange({ ...range, from: '2026-03-02', to: '2026-03-11' });
    vi.useRealTimers();
    expect(samples.map(({ sourceRecordId, value }) => [sourceRecordId, value])).toEqual([
      ['2026-03-03', 12],
      ['2026-03-04', 24],
      ['2026-03-05', 24],
      ['2026-03-06', 24],
      ['2026-03-07', 24],
      ['2026-03-08', 24],
      ['2026-03-09', 24],
      ['2026-03-10', 12],
    ]);
  });
});

/*
 * Finishes nights in a `MemoryStore` and checks what is stored under their date: a single night,
 * the better of two, or two parts joined into one. `sleep` begins a night, adds its epochs and
 * returns the arguments for the commit, which has to clear the active night before the same owner
 * can begin another. The last tests cancel or suspend while a commit is pending, and expect it to
 * reject without storing anything.
 */
import { expect, test } from 'vitest';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { hasUsableSleepEstimate } from '@/sleep/measure/stored-night-assessment';
import { getNight } from '@/sleep/night-store';
import { MemoryStore } from '@/store/memory-store';
import { laterNight, minute } from '@/testing/nights';
import { appendEpochs, getActiveNight, startNight } from './active-night';
import { cancelNight, commitFinishedNight } from './finish-night';
import { suspendNightFinalization } from './night-saving';

const ownerId = 'dana';
const timeZone = 'Asia/Jerusalem';
const date = '2026-02-02';

/** Measures a night from the minute `from` on, and returns the arguments to finish it. */
async function sleep(
  store: MemoryStore,
  from: number,
  minutes: number,
  moves = true,
  withinMinute = 12_345,
) {
  const name = { ownerId, startedAt: minute(from) + withinMinute };
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  await appendEpochs(store, name, laterNight(from, minutes, moves));
  return { ...name, finishedAt: minute(from + minutes), timeZone };
}

test('stores a finished night once, under the date on which it ends', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 480);
  const result = { date, other: null };
  expect(await commitFinishedNight(store, finish)).toEqual(result);
  // The night is no longer active by now, so the repeated commit has to recognise it as stored and
  // give the same answer, without raising `revision`.
  expect(await commitFinishedNight(store, finish)).toEqual(result);

  expect(await getActiveNight(store, ownerId)).toBeNull();
  const stored = await getNight(store, ownerId, date);
  expect(stored).toMatchObject({ timeInBedMinutes: 480, revision: 1 });
});

test('limits the time asleep to the time in bed', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 481);
  // The night runs from 12.345 s past minute 0 to 5 s past minute 480: 479 minutes and 52.655 s,
  // which counts as 480. The 481 epochs must not make the sleep longer than that.
  await commitFinishedNight(store, { ...finish, finishedAt: minute(480) + 5000 });
  const stored = await getNight(store, ownerId, date);
  expect(stored).toMatchObject({ timeInBedMinutes: 480, asleepMinutes: 480 });
});

test.each([
  { first: 'a night', next: 'one of a minute', nights: [[480], [1]], stays: 0, other: 'stays' },
  {
    first: 'a night',
    next: 'a night without motion',
    nights: [[300], [120, false]],
    stays: 0,
    other: 'stays',
  },
  { first: 'a night', next: 'a long nap', nights: [[300], [90]], stays: 0, other: 'stays' },
  { first: 'a nap', next: 'a night', nights: [[90], [300]], stays: 1, other: 'replaced' },
  { first: 'one of a minute', next: 'a night', nights: [[1], [480]], stays: 1, other: null },
  {
    first: 'a night without motion',
    next: 'a nap',
    nights: [[400, false], [30]],
    stays: 0,
    other: 'stays',
  },
] as const)(
  'of $first and $next on one date, keeps number $stays',
  async ({ nights, stays, other }) => {
    const store = new MemoryStore();
    let from = 450;
    for (const [index, [minutes, moves]] of nights.entries()) {
      const finish = await sleep(store, from, minutes, moves);
      const result = { date, other: index === 0 ? null : other };
      expect(await commitFinishedNight(store, finish)).toEqual(result);
      expect(await getActiveNight(store, ownerId)).toBeNull();
      // The gap of 95 minutes does not keep two parts separate by itself: further down, parts with
      // 120 minutes between them are joined.
      from += minutes + 95;
    }
    const stored = await getNight(store, ownerId, date);
    expect(stored?.timeInBedMinutes).toBe(nights[stays]?.[0]);
  },
);

test.each([
  { bedtime: '23:00', timeZone, first: 45, up: 30, inBed: 475 },
  { bedtime: '20:00', timeZone: 'Atlantic/Azores', first: 60, up: 105, inBed: 565 },
])(
  'joins a part that starts at $bedtime and ends before midnight with the next night',
  async (night) => {
    // Both rows begin at the same moment, which is 23:00 in one time zone and 20:00 in the other.
    // The first part ends at 23:45 or 21:00, yet is stored under the next date, where the second
    // part joins it. The time in bed includes the gap: 45 + 30 + 400 = 475, and 60 + 105 + 400 =
    // 565.
    const store = new MemoryStore();
    const first = await sleep(store, 0, night.first);
    await commitFinishedNight(store, { ...first, timeZone: night.timeZone });
    expect(await getNight(store, ownerId, date)).toMatchObject({ timeInBedMinutes: night.first });
    const next = await sleep(store, night.first + night.up, 400);
    await commitFinishedNight(store, { ...next, timeZone: night.timeZone });
    expect(await getNight(store, ownerId, date)).toMatchObject({ timeInBedMinutes: night.inBed });
  },
);

test.each([
  { up: 17, first: 240, next: 170, inBed: 427, asleep: 407 },
  { up: 85, first: 240, next: 20, inBed: 345, asleep: 257 },
  { up: 120, first: 180, next: 210, inBed: 510, asleep: 387 },
  { up: 20, first: 30, next: 400, inBed: 450, asleep: 427 },
  { up: 20, first: 300, next: 100, moves: false, inBed: 420, asleep: 397 },
])('joins two parts of a night with $up minutes between them', async (night) => {
  // The time in bed spans both parts and the gap, as in 240 + 17 + 170 = 427. The gap does not
  // count as sleep: in each row the time asleep is the time in bed less the gap and three more
  // minutes, here 427 - 17 - 3 = 407.
  const store = new MemoryStore();
  const first = await sleep(store, 60, night.first);
  await commitFinishedNight(store, first);
  const next = await sleep(store, 60 + night.first + night.up, night.next, night.moves);
  const finished = { date, other: null };
  // A part that is joined was not replaced, so `other` is null. Repeating the commit must not add
  // the second part once more.
  expect(await commitFinishedNight(store, next)).toEqual(finished);
  expect(await commitFinishedNight(store, next)).toEqual(finished);

  const joined = await getNight(store, ownerId, date);
  expect(joined).toMatchObject({
    inBedAt: new Date(minute(60)).toISOString(),
    timeInBedMinutes: night.inBed,
    asleepMinutes: night.asleep,
  });
  expect(joined && hasUsableSleepEstimate(joined)).toBe(true);
});

test('joins a night that was finished by mistake and started again within the minute', async () => {
  const store = new MemoryStore();
  const first = await sleep(store, 0, 241);
  // The first part stops 30 s into minute 240 and the next starts 40 s into it, so both have an
  // epoch for that minute. It must not count twice: 240 + 120 = 360.
  await commitFinishedNight(store, { ...first, finishedAt: minute(240) + 30_000 });
  await commitFinishedNight(store, await sleep(store, 240, 120, true, 40_000));
  expect(await getNight(store, ownerId, date)).toMatchObject({ timeInBedMinutes: 360 });
});

test('does not join a short part without epochs', async () => {
  const store = new MemoryStore();
  const name = { ownerId, startedAt: minute(0) };
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  // Only two minutes pass until the next part, so a join would give 422 minutes in bed. As this
  // part has no epochs, the 400 minutes of the second stand alone.
  await commitFinishedNight(store, { ...name, finishedAt: minute(20), timeZone });
  await commitFinishedNight(store, await sleep(store, 22, 400));
  const stored = await getNight(store, ownerId, date);
  expect(stored?.timeInBedMinutes).toBe(400);
  expect(stored && hasUsableSleepEstimate(stored)).toBe(true);
});

test('cancels a night even while it is being stored, but not one that is stored', async () => {
  const store = new MemoryStore();
  const cancelled = await sleep(store, 0, 480);
  const late = commitFinishedNight(store, cancelled);
  expect(await cancelNight(store, cancelled)).toBeNull();
  // The commit that was pending rejects, while one that starts after the cancellation returns
  // null, as that night no longer exists.
  await expect(late).rejects.toThrow('context changed');
  expect(await commitFinishedNight(store, cancelled)).toBeNull();
  expect(await store.all('sleep_night')).toEqual([]);

  const stored = await sleep(store, 500, 90);
  await commitFinishedNight(store, stored);
  expect(await cancelNight(store, stored)).toBe(date);
  expect(await store.all('sleep_night')).toHaveLength(1);
});

test('stores no night while finalization is suspended', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 480);
  const early = commitFinishedNight(store, finish);
  // Suspending ends the commit that has already begun, and new ones are turned away until
  // `release` is called. The night stays active meanwhile, so the same arguments work afterwards.
  const release = await suspendNightFinalization(store, ownerId);
  await expect(early).rejects.toThrow('context changed');
  await expect(commitFinishedNight(store, finish)).rejects.toThrow('context changed');
  release();
  // A second call must neither throw nor keep the commit below from succeeding.
  release();
  expect(await commitFinishedNight(store, finish)).toMatchObject({ date });
});

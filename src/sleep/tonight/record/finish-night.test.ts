import { expect, test } from 'vitest';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { getNight } from '@/sleep/night-store';
import { MemoryStore } from '@/store/memory-store';
import { laterNight, minute } from '@/testing/nights';
import { appendEpochs, getActiveNight, startNight } from './active-night';
import { cancelNight, commitFinishedNight } from './finish-night';
import { suspendNightFinalization } from './night-saving';

const ownerId = 'dana';
const timeZone = 'Asia/Jerusalem';
const date = '2026-02-02';

/** Somebody lies down within a minute of the night, and gets up so many minutes later. */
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

test('a finished night is stored once, under the day on which it ends', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 480);
  const finished = { date, other: null };
  expect(await commitFinishedNight(store, finish)).toEqual(finished);
  expect(await commitFinishedNight(store, finish)).toEqual(finished);

  expect(await getActiveNight(store, ownerId)).toBeNull();
  const stored = await getNight(store, ownerId, date);
  expect(stored).toMatchObject({ timeInBedMinutes: 480, revision: 1 });
});

test('whoever sleeps all night has not slept longer than the night', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 481);
  await commitFinishedNight(store, { ...finish, finishedAt: minute(480) + 5000 });
  const stored = await getNight(store, ownerId, date);
  expect(stored).toMatchObject({ timeInBedMinutes: 480, asleepMinutes: 480 });
});

test.each([
  { first: 'a night', next: 'a press by mistake', nights: [[480], [1]], stays: 0, other: 'stays' },
  {
    first: 'a night',
    next: 'a night without motion',
    nights: [[300], [120, false]],
    stays: 0,
    other: 'stays',
  },
  { first: 'a night', next: 'a long nap', nights: [[300], [90]], stays: 0, other: 'stays' },
  { first: 'a nap', next: 'a night', nights: [[90], [300]], stays: 1, other: 'replaced' },
  { first: 'a press by mistake', next: 'a night', nights: [[1], [480]], stays: 1, other: null },
  {
    first: 'a night without motion',
    next: 'a nap',
    nights: [[400, false], [30]],
    stays: 0,
    other: 'stays',
  },
] as const)(
  'of $first and $next on one day, number $stays stays',
  async ({ nights, stays, other }) => {
    const store = new MemoryStore();
    let from = 450;
    for (const [index, [minutes, moves]] of nights.entries()) {
      const finish = await sleep(store, from, minutes, moves);
      const told = { date, other: index === 0 ? null : other };
      expect(await commitFinishedNight(store, finish)).toEqual(told);
      expect(await getActiveNight(store, ownerId)).toBeNull();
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
  'whoever goes to bed at $bedtime, and is up before midnight, has begun the next day’s night',
  async (given) => {
    const store = new MemoryStore();
    const first = await sleep(store, 0, given.first);
    await commitFinishedNight(store, { ...first, timeZone: given.timeZone });
    expect(await getNight(store, ownerId, date)).toMatchObject({ timeInBedMinutes: given.first });
    const next = await sleep(store, given.first + given.up, 400);
    await commitFinishedNight(store, { ...next, timeZone: given.timeZone });
    expect(await getNight(store, ownerId, date)).toMatchObject({ timeInBedMinutes: given.inBed });
  },
);

test.each([
  { up: 17, first: 240, next: 170, inBed: 427, asleep: 407 },
  { up: 85, first: 240, next: 20, inBed: 345, asleep: 257 },
  { up: 120, first: 180, next: 210, inBed: 510, asleep: 387 },
  { up: 20, first: 30, next: 400, inBed: 450, asleep: 427 },
  { up: 20, first: 300, next: 100, moves: false, inBed: 420, asleep: 397 },
])('whoever is up for $up minutes in the night has slept one night', async (given) => {
  const store = new MemoryStore();
  const first = await sleep(store, 60, given.first);
  await commitFinishedNight(store, first);
  const next = await sleep(store, 60 + given.first + given.up, given.next, given.moves);
  const finished = { date, other: null };
  expect(await commitFinishedNight(store, next)).toEqual(finished);
  expect(await commitFinishedNight(store, next)).toEqual(finished);

  expect(await getNight(store, ownerId, date)).toMatchObject({
    inBedAt: new Date(minute(60)).toISOString(),
    timeInBedMinutes: given.inBed,
    asleepMinutes: given.asleep,
    hasEstimate: 1,
  });
});

test('whoever ends the night by mistake, and begins it again within the minute, loses nothing', async () => {
  const store = new MemoryStore();
  const first = await sleep(store, 0, 241);
  await commitFinishedNight(store, { ...first, finishedAt: minute(240) + 30_000 });
  await commitFinishedNight(store, await sleep(store, 240, 120, true, 40_000));
  expect(await getNight(store, ownerId, date)).toMatchObject({ timeInBedMinutes: 360 });
});

test('a short part that nobody measured spoils no night', async () => {
  const store = new MemoryStore();
  const name = { ownerId, startedAt: minute(0) };
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  await commitFinishedNight(store, { ...name, finishedAt: minute(20), timeZone });
  await commitFinishedNight(store, await sleep(store, 22, 400));
  expect(await getNight(store, ownerId, date)).toMatchObject({
    timeInBedMinutes: 400,
    hasEstimate: 1,
  });
});

test('a cancelled night never comes back, and one that is stored stays', async () => {
  const store = new MemoryStore();
  const cancelled = await sleep(store, 0, 480);
  const late = commitFinishedNight(store, cancelled);
  expect(await cancelNight(store, cancelled)).toBeNull();
  await expect(late).rejects.toThrow('context changed');
  expect(await commitFinishedNight(store, cancelled)).toBeNull();
  expect(await store.all('sleep_night')).toEqual([]);

  const stored = await sleep(store, 500, 90);
  await commitFinishedNight(store, stored);
  expect(await cancelNight(store, stored)).toBe(date);
  expect(await store.all('sleep_night')).toHaveLength(1);
});

test('while the data of an owner is deleted, no night of theirs is stored', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 480);
  const early = commitFinishedNight(store, finish);
  const release = await suspendNightFinalization(store, ownerId);
  await expect(early).rejects.toThrow('context changed');
  await expect(commitFinishedNight(store, finish)).rejects.toThrow('context changed');
  release();
  release();
  expect(await commitFinishedNight(store, finish)).toMatchObject({ date });
});

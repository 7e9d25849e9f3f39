/*
 * Finishes nights in a `MemoryStore` and checks which one is left under their date, and what
 * becomes of the cigarettes of the day before. `sleep` begins a night, adds its epochs and returns
 * the arguments to finish it. The active night must be gone before the same store can take the
 * next, as `startNight` throws while one runs.
 */
import { expect, test } from 'vitest';
import { appendEpochs, getActiveNight, startNight } from '@/sleep/active-night/active-night';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { getNight } from '@/sleep/get-nights';
import { MemoryStore } from '@/store/memory-store';
import { laterNight, minute } from '@/testing/nights';
import { cancelNight, commitFinishedNight } from './commit-finished-night';

const ownerId = 'dana';
const timeZone = 'Asia/Jerusalem';
const date = '2026-02-02';

/** Measures a night from the minute `from` on, and returns the arguments to finish it. */
async function sleep(store: MemoryStore, from: number, minutes: number, moves = true) {
  // The start lies 12.345 s past the full minute, so a night of 480 minutes really lasts 479
  // minutes and 47.655 s, and is expected to be stored as 480.
  const name = { ownerId, startedAt: minute(from) + 12_345 };
  await startNight(store, { ...name, alarm: DEFAULT_SLEEP_ALARM });
  await appendEpochs(store, name, laterNight(from, minutes, moves));
  return { ...name, finishedAt: minute(from + minutes), timeZone };
}

test('stores a finished night once, under the date on which it ends', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 480);
  const result = { date, other: null };
  // Somebody who waits too long presses again.
  const finishes = [1, 2].map(() => commitFinishedNight(store, finish));
  // The commit that comes second finds no active night with this start, so it looks up the stored
  // one and returns its date. A `revision` of 1 shows that nothing was written again.
  expect(await Promise.all(finishes)).toEqual([result, result]);

  expect(await getActiveNight(store, ownerId)).toBeNull();
  const stored = await getNight(store, ownerId, date);
  expect(stored).toMatchObject({ timeInBedMinutes: 480, revision: 1 });
});

test('limits the time asleep to the time in bed', async () => {
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 481);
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
    // From here on both nights of a row end on `date`: in the first row they run from minute 450
    // to 930 and from 1025 to 1026.
    let from = 450;
    for (const [index, [minutes, moves]] of nights.entries()) {
      const finish = await sleep(store, from, minutes, moves);
      // The first commit finds no other night to report. The second gives null too where a night
      // of one minute gives way, since that one is not notable.
      const result = { date, other: index === 0 ? null : other };
      expect(await commitFinishedNight(store, finish)).toEqual(result);
      expect(await getActiveNight(store, ownerId)).toBeNull();
      from += minutes + 95;
    }
    const stored = await getNight(store, ownerId, date);
    expect(stored?.timeInBedMinutes).toBe(nights[stays]?.[0]);
  },
);

test.each([
  { when: 'after getting up', smoked: 410, stored: '2026-02-01', counts: date },
  { when: 'during the night', smoked: 100, stored: '2026-02-01', counts: '2026-02-01' },
  // A phone that lies still until the night is finished feels like sleep.
  { when: 'in a part that feels like sleep', smoked: 390, stored: date, counts: date },
  {
    when: 'where it was still the evening before',
    smoked: 410,
    stored: '2026-02-01',
    timezone: 'America/New_York',
    counts: '2026-02-01',
  },
  {
    when: 'after a badly measured night, which begins no day',
    moves: false,
    smoked: 430,
    stored: '2026-02-01',
    counts: '2026-02-01',
  },
])('a cigarette smoked $when counts for $counts', async (row) => {
  // `stored` is the date of the entry before the commit, `counts` the one after it. Only entries
  // of the day before can move, and only if their own time zone has reached the new date: at
  // minute 410 it is still 2026-02-01 in New York.
  const { smoked, stored, timezone = timeZone, moves = true, counts } = row;
  const store = new MemoryStore();
  const finish = await sleep(store, 0, 420, moves);
  // These replace minutes 400 to 419, so a night with motion ends restlessly: a cigarette at 410
  // comes after waking up, one at 100 before.
  const upSince400 = Array.from({ length: 20 }, (_, index) => ({
    t: minute(400 + index),
    activity: moves ? 200 : 0,
  }));
  await appendEpochs(store, finish, upSince400);
  const at = new Date(minute(smoked)).toISOString();
  const cigarette = {
    id: 'one',
    ownerId,
    at,
    date: stored,
    minuteOfDay: 0,
    timezone,
    createdAt: at,
  };
  await store.upsert('cigarette_entry', cigarette);

  await commitFinishedNight(store, finish);
  expect(await store.get('cigarette_entry', 'one')).toMatchObject({ at, date: counts });
});

test('cancels a night even while it is being stored, but not one that is stored', async () => {
  const store = new MemoryStore();
  const cancelled = await sleep(store, 0, 480);
  const late = commitFinishedNight(store, cancelled);
  // Cancelling aborts the signal that the pending commit took when it was called. That commit
  // throws before its write, so the night is still active and is deleted here. A later commit
  // finds it neither active nor stored, and returns null.
  expect(await cancelNight(store, cancelled)).toBeNull();
  await expect(late).rejects.toThrow('aborted');
  expect(await commitFinishedNight(store, cancelled)).toBeNull();
  expect(await store.all('sleep_night')).toEqual([]);

  const stored = await sleep(store, 500, 90);
  await commitFinishedNight(store, stored);
  expect(await cancelNight(store, stored)).toBe(date);
  expect(await store.all('sleep_night')).toHaveLength(1);
});

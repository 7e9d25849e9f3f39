/*
 * Runs the progress upload against a running server and checks both what it reports to `show` and
 * what the server then returns. Each test starts with an account of its own, an empty store, a
 * profile in the Auckland zone and a manual goal of 12,000 steps. The tests steer the upload
 * through the faked date, the `isOpen` flag and a spied `fetch`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getMyProgress } from '@/api/progress';
import { createProgressUpload } from '@/groups/progress/progress-upload';
import { setManualGoal } from '@/store/goals';
import { MemoryStore } from '@/store/memory-store';
import { saveProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { stores, type TestStore } from '@/testing/stores';
import { now, runServer, signInAs, today } from './testing';

// Vitest lifts this mock above the imports, so the modules below already load with secrets that
// are never kept.
vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

runServer();

/**
 * The scope in `open` reads `isOpen` anew at each call, so a test can change it while an upload is
 * running.
 */
let store: TestStore;
let ownerId: string;
let isOpen: boolean;
const show = vi.fn();

const open = (opened: Store = store) => {
  const scope = { store: opened, accountOwnerId: ownerId, isOpen: () => isOpen };
  return createProgressUpload(() => scope, show);
};
const force = { force: true };
const workOut = (id: string) =>
  store.upsert('workout_session', { id, ownerId, date: today, state: 'completed' });

/**
 * Counts on through all tests and is never reset, so that each one signs in with another address:
 * walker1, then walker2.
 */
let people = 0;
beforeEach(async () => {
  // Only `Date` is faked. Timers and network requests go on as usual, while the date stands still
  // until a test moves it.
  vi.useFakeTimers({ now, toFake: ['Date'] });
  people += 1;
  isOpen = true;
  show.mockReset();
  ownerId = (await signInAs(`walker${people}@people.example`)).id;
  store = (await stores[0]?.emptyStore()) as TestStore;
  await saveProfile(store, { ownerId, timezone: 'Pacific/Auckland' }, 'Pacific/Auckland');
  await setManualGoal(store, { ownerId, domain: 'steps', value: 12_000, unit: 'steps' });
});
afterEach(() => vi.useRealTimers());

test('the first upload plans each day by the goal and the zone in the record', async () => {
  await open().syncProgress();
  const { days } = await getMyProgress({ from: '2026-02-01', to: '2026-03-31' });
  // The range asked for is far wider than two weeks, so the count would also reveal days sent by
  // mistake.
  expect(days).toHaveLength(14);
  // It is tomorrow already in New Zealand.
  expect(days.at(-1)).toMatchObject({ date: '2026-03-05', workoutsCompleted: null, score: null });
  const plans = await store.all('day_plan');
  expect(new Set(plans.map(({ movementTarget }) => movementTarget))).toEqual(new Set([12_000]));
});

test('all days go up again when one of them has news, and none when none has', async () => {
  const { syncProgress } = open();
  await syncProgress();
  expect(show).toHaveBeenLastCalledWith({ sent: 14, skipped: 0, remaining: 0, error: null });
  vi.setSystemTime(now.getTime() + 60_000);
  const calls = vi.spyOn(globalThis, 'fetch');
  await syncProgress();
  expect(calls).not.toHaveBeenCalled();

  await workOut('one');
  await syncProgress();
  expect(show).toHaveBeenCalledTimes(2);
  expect(show).toHaveBeenLastCalledWith(expect.objectContaining({ sent: 14 }));

  // The date has not moved since the last upload, so the second workout waits: still one request
  // since the spy was set. With `force` it goes up at once, as the second request.
  await workOut('two');
  await syncProgress();
  expect(calls).toHaveBeenCalledOnce();
  await syncProgress(force);
  expect(calls).toHaveBeenCalledTimes(2);
  calls.mockRestore();
  const { days } = await getMyProgress({ from: today, to: today });
  expect(days).toMatchObject([{ workoutsCompleted: 2 }]);
});

test('days that did not arrive go up with the next upload', async () => {
  const { syncProgress } = open();
  // Only the next request gets the 503. Later ones reach the real `fetch` again.
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(null, { status: 503 }));
  await syncProgress();
  expect(show).toHaveBeenLastCalledWith(expect.objectContaining({ sent: 0, remaining: 14 }));
  await syncProgress(force);
  expect(show).toHaveBeenLastCalledWith(expect.objectContaining({ sent: 14, error: null }));
});

test('nothing is sent for an owner who has left, nor from a store that keeps nothing', async () => {
  const memory = new MemoryStore();
  await memory.init();
  await open(memory).syncProgress();
  // The owner leaves after the upload has begun but before it is awaited, so the upload has to ask
  // `isOpen` again along the way.
  const uploading = open().syncProgress();
  isOpen = false;
  await uploading;
  expect((await getMyProgress()).days).toEqual([]);
});

/*
 * Runs the progress upload of the application against a real local server and looks at what it
 * sends. Each test gets a new account, store and abort controller from `beforeEach`; `open` binds
 * them into an upload, `uploads` reads the sent days back from the spied `fetch`, and `show`
 * receives the reported status.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ProgressEntry } from '@/api/progress-schemas';
import { createProgressUpload } from '@/groups/progress/progress-upload';
import { setManualGoal } from '@/store/goals';
import { MemoryStore } from '@/store/memory-store';
import { saveProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { stores, type TestStore } from '@/testing/stores';
import { now, runServer, signInAs, today } from './testing';

vi.mock('@/platform/secrets', () => ({
  secrets: { get: async () => null, set: async () => {}, remove: async () => {} },
}));

runServer();

let store: TestStore;
let ownerId: string;
let record: AbortController;
const show = vi.fn();

/**
 * Takes the signal of the current `record`, so a later `record.abort()` reaches uploads that were
 * opened before it.
 */
const open = (opened: Store = store) => {
  const { signal } = record;
  const scope = { store: opened, ownerId, isDemo: false, isEnabled: true, signal };
  return createProgressUpload(() => scope, show);
};
const force = { force: true };
const workOut = (id: string, completedUnits = 1) =>
  store.upsert('workout_session', { id, ownerId, date: today, state: 'completed', completedUnits });

const calls = () => vi.mocked(fetch).mock.calls;
/** The uploaded days of each call. */
const uploads = (): ProgressEntry[][] =>
  calls()
    .filter(([address]) => String(address).endsWith('/progress'))
    .map(([, init]) => JSON.parse(String(init?.body)).days);

let people = 0;
beforeEach(async () => {
  // Only `Date` is faked. Real timers keep running, which the requests to the server may need.
  vi.useFakeTimers({ now, toFake: ['Date'] });
  people += 1;
  record = new AbortController();
  show.mockReset();
  ownerId = (await signInAs(`walker${people}@people.example`)).id;
  store = (await stores[0]?.emptyStore()) as TestStore;
  // The profile is saved as of 1 January, so it is older than all 14 days that are uploaded. The
  // goal is set afterwards, at the normal test time.
  vi.setSystemTime('2026-01-01');
  await saveProfile(store, { ownerId, timezone: 'Pacific/Auckland' }, 'Pacific/Auckland');
  vi.setSystemTime(now);
  await setManualGoal(store, { ownerId, domain: 'steps', value: 12_000, unit: 'steps' });
  // Without a replacement the spy passes calls on to the server. It is installed after the
  // sign-in, so `calls` counts only what the test itself causes.
  vi.spyOn(globalThis, 'fetch');
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
});

test('plans each day by the current goal and the time zone of the phone', async () => {
  vi.stubEnv('TZ', 'Pacific/Auckland');
  await open().syncProgress();
  const [days] = uploads();
  expect(days).toHaveLength(14);
  // In New Zealand, it is the next day already.
  expect(days?.at(-1)).toMatchObject({ date: '2026-03-05', workoutsCompleted: null, score: null });
  // A set with the single value 12,000 means that no planned day has another target.
  const plans = await store.all('day_plan');
  expect(new Set(plans.map(({ movementTarget }) => movementTarget))).toEqual(new Set([12_000]));
});

test('uploads all days each time, at most once a minute unless forced', async () => {
  const { syncProgress } = open();
  await syncProgress();
  expect(show).toHaveBeenLastCalledWith({ sent: 14, skipped: 0, remaining: 0, error: null });
  await workOut('one');
  await workOut('without a completed step', 0);
  await syncProgress();
  // Still one call: the clock has not moved since the first upload.
  expect(calls()).toHaveLength(1);
  // Exactly 60 seconds are enough for the next upload. The third comes only one second after it
  // and therefore needs `force`.
  vi.setSystemTime(now.getTime() + 60_000);
  await syncProgress();

  await workOut('two');
  vi.setSystemTime(now.getTime() + 61_000);
  await syncProgress(force);
  // Pairs the number of days with today's workouts. The session with 0 completed units does not
  // count, so the second upload says 1, not 2.
  const sent = uploads().map((days) => [
    days.length,
    days.find(({ date }) => date === today)?.workoutsCompleted,
  ]);
  expect(sent).toEqual([
    [14, null],
    [14, 1],
    [14, 2],
  ]);
});

test('uploads the days again after a failure', async () => {
  const { syncProgress } = open();
  // Replaces one answer only; the next call reaches the server again.
  vi.mocked(fetch).mockResolvedValueOnce(new Response(null, { status: 503 }));
  await syncProgress();
  expect(show).toHaveBeenLastCalledWith(expect.objectContaining({ sent: 0, remaining: 14 }));
  await syncProgress(force);
  expect(show).toHaveBeenLastCalledWith(expect.objectContaining({ sent: 14, error: null }));
});

test('uploads nothing after a change of owner, nor from a store in memory', async () => {
  const memory = new MemoryStore();
  await memory.init();
  await open(memory).syncProgress();
  const uploading = open().syncProgress();
  // Aborts after the upload has started but before it is awaited, so the signal has to be
  // respected on the way to the request.
  record.abort();
  await uploading;
  expect(uploads()).toEqual([]);
});

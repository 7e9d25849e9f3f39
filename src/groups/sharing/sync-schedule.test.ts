import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { type SyncOutcome, scheduleSyncs } from './sync-schedule';

let began: number[];
let schedule: AbortController;
const now = () => Date.now() / 1000;

beforeEach(() => {
  vi.useFakeTimers({ now: 0 });
  began = [];
  schedule = new AbortController();
});
afterEach(() => schedule.abort());

/** Starts a schedule whose syncs take this long. They end with `outcomes`, then with "done". */
function start(seconds: number, ...outcomes: SyncOutcome[]) {
  const sync = vi.fn(async (_force: boolean) => {
    began.push(now());
    await new Promise((resolve) => setTimeout(resolve, seconds * 1000));
    return outcomes.shift() ?? 'done';
  });
  return { request: scheduleSyncs(sync, schedule.signal), sync };
}
const until = (second: number) => vi.advanceTimersByTimeAsync((second - now()) * 1000);

test.each([
  { first: 'done', takes: 1, asks: [3], begins: [2, 17] },
  { first: 'unchanged', takes: 1, asks: [3], begins: [2, 5] },
  { first: 'done', takes: 20, asks: [3, 9], begins: [2, 24] },
  { first: 'failed', takes: 1, asks: [], begins: [2, 33] },
  { first: 'failed', takes: 1, asks: [4, 5], begins: [2, 33] },
  { first: 'done', takes: 1, asks: [30, 31, 31.5], begins: [2, 32] },
  { first: 'done', takes: 1, asks: [], begins: [2] },
] as const)('a "$first" sync, then requests at $asks: syncs begin at $begins', async (row) => {
  const { request } = start(row.takes, row.first);
  for (const second of row.asks) {
    await until(second);
    void request();
  }
  await until(50);
  expect(began).toEqual(row.begins);
});

test('runs an urgent request at once, or right after the running sync', async () => {
  const { request } = start(3);
  await until(6);
  void request();
  void request({ atOnce: true });
  await until(7);
  void request({ atOnce: true });
  await until(30);
  expect(began.map(Math.floor)).toEqual([2, 6, 9]);
});

test('does not delay requests when the clock is set back', async () => {
  const { request, sync } = start(1);
  await until(4);
  vi.setSystemTime(-86_400_000);
  void request();
  await vi.advanceTimersByTimeAsync(31_000);
  expect(sync).toHaveBeenCalledTimes(2);
});

test('resolves a request after the first sync that began later', async () => {
  const { request, sync } = start(4);
  await until(3);
  const ended = vi.fn();
  void request({ force: true }).then(ended);
  await until(16);
  expect(ended).not.toHaveBeenCalled();
  await until(21);
  expect(ended).toHaveBeenCalledOnce();
  expect(sync.mock.calls).toEqual([[false], [true]]);
});

test('resolves all requests and starts no sync once the signal is aborted', async () => {
  const { request } = start(4, 'failed');
  await until(3);
  const waiting = request();
  schedule.abort();
  await waiting;
  await request();
  await until(200);
  expect(began).toEqual([2]);
});

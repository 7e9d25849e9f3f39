import { expect, test } from 'vitest';
import { HealthSyncQueue } from './sync-queue';

/** A job that runs until `finish` or `fail` is called, and records what it was started for. */
function slowJob() {
  const runs: ('today' | 'full')[] = [];
  const running: PromiseWithResolvers<void>[] = [];
  return {
    runs,
    run(todayOnly: boolean) {
      runs.push(todayOnly ? 'today' : 'full');
      const run = Promise.withResolvers<void>();
      running.push(run);
      return run.promise;
    },
    finish: () => running.shift()?.resolve(),
    fail: () => running.shift()?.reject(new Error('no')),
  };
}
/** Runs all pending promise callbacks. */
const flush = () => new Promise((resolve) => setTimeout(resolve));

const full = false;
const todayOnly = true;

test.each([
  { requests: [], runs: ['full'] },
  { requests: [todayOnly, todayOnly], runs: ['full', 'today'] },
  { requests: [todayOnly, full, todayOnly], runs: ['full', 'full'] },
])(
  'merges $requests.length requests during a run into one more run at most: $runs',
  async (row) => {
    const queue = new HealthSyncQueue();
    const job = slowJob();
    const key = {};
    const all = [queue.run(key, full, job.run)];
    await flush();

    all.push(...row.requests.map((today) => queue.run(key, today, job.run)));
    job.finish();
    await flush();
    job.finish();
    await Promise.all(all);

    expect(job.runs).toEqual(row.runs);
  },
);

test('covers all days when a full request directly follows one for today', async () => {
  const queue = new HealthSyncQueue();
  const job = slowJob();
  const key = {};
  const all = [queue.run(key, todayOnly, job.run), queue.run(key, full, job.run)];
  await flush();
  job.finish();
  await Promise.all(all);
  expect(job.runs).toEqual(['full']);
});

test('runs again for a request that arrives while a run is ending', async () => {
  const queue = new HealthSyncQueue();
  const key = {};
  let runs = 0;
  const job = async () => {
    runs += 1;
  };
  // Tries each microtask in which the run may end.
  for (let microtasks = 0; microtasks < 12; microtasks += 1) {
    runs = 0;
    const first = queue.run(key, full, job);
    for (let count = 0; count < microtasks; count += 1) await Promise.resolve();
    const started = runs;
    const second = queue.run(key, full, job);
    await Promise.all([first, second]);
    expect(runs, `after ${microtasks} microtasks`).toBe(started + 1);
  }
});

test('rejects after a failure, and runs the next request', async () => {
  const queue = new HealthSyncQueue();
  const job = slowJob();
  const key = {};
  const first = queue.run(key, full, job.run);
  await flush();
  job.fail();
  await expect(first).rejects.toThrow('no');

  const second = queue.run(key, todayOnly, job.run);
  await flush();
  job.finish();
  await second;
  expect(job.runs).toEqual(['full', 'today']);
});

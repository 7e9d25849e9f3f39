import { expect, test } from 'vitest';
import { HealthSyncQueue } from './sync-queue';

/** A job that runs until it is let go; it tells with what it was started. */
function slowJob() {
  const passes: ('today' | 'full')[] = [];
  const running: PromiseWithResolvers<void>[] = [];
  return {
    passes,
    run(todayOnly: boolean) {
      passes.push(todayOnly ? 'today' : 'full');
      const pass = Promise.withResolvers<void>();
      running.push(pass);
      return pass.promise;
    },
    finish: () => running.shift()?.resolve(),
    fail: () => running.shift()?.reject(new Error('no')),
  };
}
const settled = () => new Promise((resolve) => setTimeout(resolve));

const full = false;
const todayOnly = true;

test.each([
  { asked: [], passes: ['full'] },
  { asked: [todayOnly, todayOnly], passes: ['full', 'today'] },
  { asked: [todayOnly, full, todayOnly], passes: ['full', 'full'] },
])('$asked.length requests during a pass make one more at most: $passes', async (row) => {
  const queue = new HealthSyncQueue();
  const job = slowJob();
  const key = {};
  const all = [queue.run(key, full, job.run)];
  await settled();

  all.push(...row.asked.map((today) => queue.run(key, today, job.run)));
  job.finish();
  await settled();
  job.finish();
  await Promise.all(all);

  expect(job.passes).toEqual(row.passes);
});

test('a full request in the same breath as one for today is not lost', async () => {
  const queue = new HealthSyncQueue();
  const job = slowJob();
  const key = {};
  const all = [queue.run(key, todayOnly, job.run), queue.run(key, full, job.run)];
  await settled();
  job.finish();
  await Promise.all(all);
  expect(job.passes).toEqual(['full']);
});

test('a request in the moment in which a pass ends is not lost', async () => {
  const queue = new HealthSyncQueue();
  const key = {};
  let passes = 0;
  const job = async () => {
    passes += 1;
  };
  // However many turns the ending takes, one of these meets it.
  for (let turns = 0; turns < 12; turns += 1) {
    passes = 0;
    const first = queue.run(key, full, job);
    for (let turn = 0; turn < turns; turn += 1) await Promise.resolve();
    const started = passes;
    const second = queue.run(key, full, job);
    await Promise.all([first, second]);
    expect(passes, `after ${turns} turns`).toBe(started + 1);
  }
});

test('a failure ends its own run and leaves the next one free', async () => {
  const queue = new HealthSyncQueue();
  const job = slowJob();
  const key = {};
  const first = queue.run(key, full, job.run);
  await settled();
  job.fail();
  await expect(first).rejects.toThrow('no');

  const second = queue.run(key, todayOnly, job.run);
  await settled();
  job.finish();
  await second;
  expect(job.passes).toEqual(['full', 'today']);
});

import { expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import type { TestStore } from '@/testing/stores';
import { readStepsSinceWake } from './steps-since-wake';

const zone = 'Asia/Jerusalem';
const at = (text: string) => new Date(`${text}+02:00`);

/** Reads the steps after these recorded wakes. The adapter returns 1234.4 steps for any window. */
async function stepsAt(end: string, wakes: string[], answer: number | null = 1234.4) {
  const store: TestStore = new MemoryStore();
  await store.upsertMany(
    'sleep_night',
    wakes.map((wake) => ({
      id: wake,
      ownerId: 'dana',
      date: wake.slice(0, 10),
      source: 'manual',
      wokeAt: at(wake).toISOString(),
    })),
  );
  const readStepsWindow = vi.fn(async () => answer);
  const steps = await readStepsSinceWake(store, { readStepsWindow }, 'dana', zone, at(end));
  return { steps, readStepsWindow };
}

test('counts from the recorded wake until now', async () => {
  const { steps, readStepsWindow } = await stepsAt('2026-12-17T10:00', ['2026-12-17T06:30']);

  expect(steps).toEqual({
    count: 1234,
    startAt: at('2026-12-17T06:30').toISOString(),
    observedWake: true,
  });
  expect(readStepsWindow).toHaveBeenCalledWith({
    ownerId: 'dana',
    timeZone: zone,
    start: at('2026-12-17T06:30'),
    end: at('2026-12-17T10:00'),
  });
});

test.each([
  {
    when: 'the next wake is still to come',
    end: '2026-12-17T04:00',
    wakes: ['2026-12-16T07:00', '2026-12-17T06:30'],
    count: 1234,
  },
  {
    when: 'only the usual wake time is known',
    end: '2026-12-17T10:00',
    wakes: ['2026-12-15T06:30', '2026-12-16T06:30'],
    count: null,
  },
  {
    when: 'the wake was 36 hours ago',
    end: '2026-12-18T13:00',
    wakes: ['2026-12-17T01:00', '2026-12-18T14:00'],
    count: 1234,
  },
  {
    when: 'the wake was more than 36 hours ago',
    end: '2026-12-18T13:00',
    wakes: ['2026-12-17T00:59', '2026-12-18T14:00'],
    count: null,
  },
])('counts $count steps when $when', async ({ end, wakes, count }) => {
  expect((await stepsAt(end, wakes)).steps?.count ?? null).toBe(count);
});

test.each([null, Number.NaN, -1])('returns null when the source returns %s', async (answer) => {
  const { steps } = await stepsAt('2026-12-17T10:00', ['2026-12-17T06:30'], answer);
  expect(steps).toBeNull();
});

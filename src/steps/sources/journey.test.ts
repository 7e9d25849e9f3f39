// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { getDailySteps } from '@/store/health-samples';
import { MemoryStore } from '@/store/memory-store';
import { importSamples } from '@/testing/samples';
import { type StepSourceId, stepSourceOf } from './step-sources';
import '@/platform/pretend-phone';

const ownerId = 'dana';

beforeEach(() => {
  localStorage.clear();
  vi.useFakeTimers({ toFake: ['Date'] });
});
afterEach(() => {
  vi.useRealTimers();
});

test.each<{ source: StepSourceId; there: string }>([
  { source: 'health-connect', there: 'Asia/Tokyo' },
  { source: 'health-connect', there: 'America/New_York' },
  { source: 'phone', there: 'Asia/Tokyo' },
  { source: 'phone', there: 'America/New_York' },
])('steps of $source keep their days on a journey to $there', async (journey) => {
  const { source, there } = journey;
  const { steps, permissions } = window.pretendPhone ?? expect.fail('No pretend phone');
  for (const name of ['activity', 'health-connect'] as const) permissions.set(name, 'granted');
  steps.forget();
  const store = new MemoryStore();
  await store.init();

  async function importIn(timeZone: string, now: string) {
    vi.setSystemTime(new Date(now));
    const adapter = stepSourceOf(source).createAdapter({ ownerId, timeZone });
    await adapter.requestPermissions(['steps']);
    const range = { from: '2026-03-01', to: now.slice(0, 10), metric: 'steps', timeZone } as const;
    await importSamples(store, await adapter.readRange({ ownerId, ...range }), timeZone);
  }

  await importIn('Asia/Jerusalem', '2026-03-01T08:00:00Z');
  // At home these are an evening, a night, and the morning of the flight.
  steps.walk(4000, new Date('2026-03-02T18:00:00Z'));
  steps.walk(700, new Date('2026-03-03T23:00:00Z'));
  steps.walk(1000, new Date('2026-03-06T08:00:00Z'));
  await importIn('Asia/Jerusalem', '2026-03-06T09:00:00Z');
  steps.walk(2000, new Date('2026-03-08T12:00:00Z'));
  await importIn(there, '2026-03-08T13:00:00Z');

  const days = await getDailySteps(store, ownerId, '2026-03-01', '2026-03-08', there);
  const walked = [...days].map(([date, { value }]) => [date, value]).filter(([, value]) => value);
  expect(walked).toEqual([
    ['2026-03-02', 4000],
    ['2026-03-04', 700],
    ['2026-03-06', 1000],
    ['2026-03-08', 2000],
  ]);
});

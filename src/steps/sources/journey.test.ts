// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { dateKeyOf, timeZoneOfPhone } from '@/store/days';
import { getDailySteps } from '@/store/health-samples';
import { MemoryStore } from '@/store/memory-store';
import { importSamples } from '@/testing/samples';
import { resolveAndroidStepSource, type StepSourceId } from './step-sources';
import '@/platform/pretend-phone';

const ownerId = 'dana';

/**
 * The zone is changed through the environment, and each helper below asks for the phone's zone
 * again when it runs.
 */
const flyTo = (timeZone: string) => vi.stubEnv('TZ', timeZone);

beforeEach(() => {
  // Only Date is faked. Timers stay real, so asynchronous work that waits for one can still
  // finish.
  vi.useFakeTimers({ toFake: ['Date'] });
  flyTo('Asia/Jerusalem');
});
afterEach(() => void vi.unstubAllEnvs());

const sources: StepSourceId[] = ['phone', 'health-connect'];
/**
 * One zone east of Jerusalem and one west of it, each with both sources: four journeys.
 */
const journeys = ['Asia/Tokyo', 'America/New_York'].flatMap((there) =>
  sources.map((source) => ({ source, there })),
);

/**
 * Prepares a phone with permissions and an empty store. The pretend phone belongs to the window
 * and outlives a test, so its earlier steps have to be forgotten.
 */
async function beginWalking(source: StepSourceId) {
  const { steps, permissions } = window.pretendPhone ?? expect.fail('No pretend phone');
  for (const name of ['activity', 'health-connect'] as const) permissions.set(name, 'granted');
  steps.forget();
  const store = new MemoryStore();
  await store.init();
  return {
    walk: (count: number, at: string) => steps.walk(count, new Date(at)),
    async importAt(now: string) {
      // The clock is set first, because the range ends on the current day of the current zone. The
      // new adapter is created with that zone as well.
      vi.setSystemTime(new Date(now));
      const timeZone = timeZoneOfPhone();
      const adapter = resolveAndroidStepSource(source).createAdapter({ ownerId, timeZone });
      await adapter.requestPermissions(['steps']);
      const range = { from: '2026-03-01', to: dateKeyOf(new Date(), timeZone), timeZone };
      const samples = await adapter.readRange({ ownerId, metric: 'steps', ...range });
      await importSamples(store, samples, timeZone);
    },
    async walkedBy(last: string) {
      const days = await getDailySteps(store, ownerId, '2026-03-01', last, timeZoneOfPhone());
      // Days without steps are left out, so comparing the whole list also reveals steps that
      // landed on a wrong day.
      return [...days].flatMap(([date, { value }]) => (value > 0 ? [[date, value]] : []));
    },
  };
}

test.each(journeys)(
  'steps of $source keep their days after a change of time zone to $there',
  async (journey) => {
    const { there } = journey;
    const { walk, importAt, walkedBy } = await beginWalking(journey.source);
    await importAt('2026-03-01T08:00:00Z');
    // In Jerusalem: an evening, a night, and the evening before the flight.
    walk(4000, '2026-03-02T18:00:00Z');
    // This is 01:00 on 4 March in Jerusalem, so the steps are expected on the 4th.
    walk(700, '2026-03-03T23:00:00Z');
    walk(1000, '2026-03-06T18:00:00Z');
    await importAt('2026-03-06T19:00:00Z');
    flyTo(there);
    // 21:00 in Tokyo and 07:00 in New York, both on 7 March, so one expected list fits both
    // journeys.
    walk(2000, '2026-03-07T12:00:00Z');
    await importAt('2026-03-07T13:00:00Z');

    expect(await walkedBy('2026-03-07')).toEqual([
      ['2026-03-02', 4000],
      ['2026-03-04', 700],
      ['2026-03-06', 1000],
      ['2026-03-07', 2000],
    ]);
  },
);

test.each(sources)(
  'steps of %s count once when the time zone changes there and back',
  async (source) => {
    const { walk, importAt, walkedBy } = await beginWalking(source);
    await importAt('2026-03-01T08:00:00Z');
    walk(5000, '2026-03-05T18:00:00Z');
    walk(1000, '2026-03-06T06:00:00Z');
    await importAt('2026-03-06T07:00:00Z');
    // On the evening of the same day.
    flyTo('America/New_York');
    // 20:00 on 6 March in New York: these steps join the 1000 of that morning in Jerusalem and
    // make 2500.
    walk(1500, '2026-03-07T01:00:00Z');
    await importAt('2026-03-07T02:00:00Z');
    // Still the evening of 9 March in New York, but already 02:00 on the 10th in Jerusalem.
    walk(6000, '2026-03-10T00:00:00Z');
    walk(500, '2026-03-10T13:00:00Z');
    await importAt('2026-03-10T14:00:00Z');
    // In Jerusalem, the evening before would belong to this day.
    flyTo('Asia/Jerusalem');
    // Nothing was walked since the last import. Reading the same days in the other zone must
    // neither move the 6000 steps to the 10th nor add them again.
    await importAt('2026-03-10T16:00:00Z');
    walk(2000, '2026-03-11T09:00:00Z');
    await importAt('2026-03-11T10:00:00Z');
    // Another import without new steps, on the next day, must leave the totals as they are.
    await importAt('2026-03-12T05:00:00Z');

    expect(await walkedBy('2026-03-12')).toEqual([
      ['2026-03-05', 5000],
      ['2026-03-06', 2500],
      ['2026-03-09', 6000],
      ['2026-03-10', 500],
      ['2026-03-11', 2000],
    ]);
  },
);

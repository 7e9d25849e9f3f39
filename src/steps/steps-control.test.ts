// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stepCountingKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { resolveAndroidStepSource } from './sources/step-sources';
import { stopStepTrackingSession } from './step-tracking';
import { createStepsControl, type StepsControl } from './steps-control';
import type { StepsOwner } from './steps-import';
import { type HealthAdapter, type HealthStatus, IDLE_STEP_SOURCE, type LiveSteps } from './types';

const store = new MemoryStore();
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const live: HealthStatus = {
  adapterId: 'android-pedometer',
  isLiveConnection: true,
  availability: 'available',
  permissions: 'granted',
  grantedMetrics: ['steps'],
  lastSyncAt: null,
  noteKey: 'health.status.androidRecorderAvailable',
};

/** A source whose every live counting can be watched, and held back while it begins. */
function source(given: Partial<HealthAdapter> = {}) {
  const reads: { at: number; todayOnly: boolean }[] = [];
  const counting = new Set<LiveSteps>();
  const held: (() => void)[] = [];
  let holds = false;
  const adapter: HealthAdapter = {
    id: 'android-pedometer',
    getStatus: async () => live,
    requestPermissions: async () => 'granted',
    readRange: async ({ from, to }) => {
      reads.push({ at: Date.now(), todayOnly: from === to });
      return [];
    },
    readStepsWindow: async () => null,
    revoke: async () => undefined,
    hasSignal: () => false,
    async startLive(steps) {
      if (holds) await new Promise<void>((resolve) => held.push(resolve));
      counting.add(steps);
      return () => counting.delete(steps);
    },
    ...given,
  };
  return {
    adapter,
    reads,
    counting,
    takeStep: () => {
      for (const { onUpdate } of counting) onUpdate();
    },
    holdStarts: () => {
      holds = true;
    },
    releaseStart: () => held.shift()?.(),
  };
}

function controlOf(adapter: HealthAdapter, ownerGiven: Partial<StepsOwner> = {}) {
  const shown = { counting: IDLE_STEP_SOURCE, status: null as HealthStatus | null };
  let owner: StepsOwner = {
    store,
    ownerId: 'dana',
    isDemo: false,
    accountOwnerId: 'dana',
    timeZone: 'Asia/Jerusalem',
    adapter,
    isOpen: () => true,
    ...ownerGiven,
  };
  const updateSettings = vi.fn(async () => undefined);
  const steps = createStepsControl({
    now: () => owner,
    showStatus: (_, status) => {
      shown.status = status;
    },
    showCounting: (change) => {
      shown.counting = change(shown.counting);
    },
    updateSettings,
  });
  const become = (change: Partial<StepsOwner>) => {
    owner = { ...owner, ...change };
  };
  return { steps, shown, updateSettings, become };
}

const turns = () => vi.advanceTimersByTimeAsync(0);

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-10T09:00:00Z') });
});
afterEach(() => {
  vi.useRealTimers();
});

describe('live steps', () => {
  test('every second from 0 to 11 import at 0, 5 and 10, and once they have ended', async () => {
    const { adapter, reads, takeStep } = source();
    const { steps, shown } = controlOf(adapter);
    steps.followLive(true);
    await turns();
    const start = Date.now();

    for (let second = 0; second <= 11; second += 1) {
      takeStep();
      await vi.advanceTimersByTimeAsync(1000);
    }
    await vi.advanceTimersByTimeAsync(60_000);

    expect(reads.map(({ at }) => (at - start) / 1000)).toEqual([0, 5, 10, 13]);
    expect(reads.every(({ todayOnly }) => todayOnly)).toBe(true);
    expect(shown.counting).toMatchObject({ running: true, supported: true });
  });

  test.each([
    { by: 'the application', start: (steps: StepsControl) => void steps.followLive(true) },
    { by: 'the person', start: (steps: StepsControl) => void steps.startStepCounting() },
  ])('a start by $by that is overtaken by a stop ends what it began', async ({ start }) => {
    const { adapter, counting, holdStarts, releaseStart } = source();
    const { steps, shown } = controlOf(adapter);
    holdStarts();
    start(steps);
    await turns();

    const stopped = steps.stopStepCounting();
    await turns();
    releaseStart();
    await turns();
    await stopped;

    expect(counting.size).toBe(0);
    expect(shown.counting.running).toBe(false);
  });

  test('of two starts at once one goes on, and it can be stopped', async () => {
    const { adapter, counting, holdStarts, releaseStart } = source();
    const { steps } = controlOf(adapter);
    holdStarts();
    steps.followLive(true);
    await turns();
    void steps.startStepCounting();
    await turns();
    releaseStart();
    releaseStart();
    await turns();
    expect(counting.size).toBe(1);

    await steps.stopStepCounting();
    expect(counting.size).toBe(0);
  });

  test('a start that ends after the account has changed counts for nobody', async () => {
    const first = source();
    const { steps, become } = controlOf(first.adapter);
    first.holdStarts();
    const started = steps.startStepCounting();
    await turns();
    become({ ownerId: 'omer', accountOwnerId: 'omer', adapter: source().adapter });
    first.releaseStart();

    expect(await started).toBe(false);
    expect(first.counting.size).toBe(0);
  });

  test('nothing is imported any more once counting was stopped', async () => {
    const { adapter, reads, takeStep } = source();
    const { steps } = controlOf(adapter);
    steps.followLive(true);
    await turns();
    takeStep();
    await turns();
    await steps.stopStepCounting();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(reads).toHaveLength(1);
  });

  test('a sensor that feels a movement says so before its first step', async () => {
    let hasMoved = false;
    const { steps, shown } = controlOf(source({ hasSignal: () => hasMoved }).adapter);
    steps.followLive(true);
    await turns();
    hasMoved = true;
    expect(shown.counting.hasSignal).toBe(false);
    await vi.advanceTimersByTimeAsync(3000);
    expect(shown.counting.hasSignal).toBe(true);
    await steps.stopStepCounting();
  });

  test('nothing is counted for whoever does not allow it', async () => {
    const { adapter, counting } = source({ requestPermissions: async () => 'denied' });
    const { steps, shown } = controlOf(adapter);
    expect(await steps.startStepCounting()).toBe(false);
    expect(shown.counting.running).toBe(false);
    expect(counting.size).toBe(0);
  });
});

test('whoever signs in again is counted on, unless they had switched it off', async () => {
  const { permissions } = window.pretendPhone ?? expect.fail('No pretend phone');
  permissions.set('activity', 'granted');
  const owner = { ownerId: 'dana', timeZone: 'Asia/Jerusalem' };
  const come = async () => {
    const { steps, shown } = controlOf(resolveAndroidStepSource('phone').createAdapter(owner));
    const leave = steps.followLive(true);
    await vi.advanceTimersByTimeAsync(10);
    return { steps, leave, isCounting: shown.counting.running };
  };
  const first = await come();
  expect(first.isCounting).toBe(false);
  expect(await first.steps.startStepCounting()).toBe(true);
  first.leave();
  await stopStepTrackingSession();

  const second = await come();
  expect(second.isCounting).toBe(true);
  await second.steps.stopStepCounting();
  expect((await come()).isCounting).toBe(false);
});

describe('whoever was counted', () => {
  const counted = { key: stepCountingKey('dana'), value: 'on', updatedAt: '' };
  beforeEach(async () => {
    window.pretendPhone?.permissions.set('activity', 'granted');
    await store.upsert('app_meta', counted);
  });
  afterEach(() => void vi.restoreAllMocks());

  test('and leaves while it is taken up again is not recorded', async () => {
    const requestPermissions = vi.fn(async () => 'granted' as const);
    const getStatus = async () => ({ ...live, isLiveConnection: false });
    const { steps } = controlOf(source({ getStatus, requestPermissions }).adapter);
    const leave = steps.followLive(true);
    const read = vi.spyOn(store, 'get').mockImplementationOnce(async () => {
      leave();
      return counted;
    });
    await turns();
    expect(read).toHaveBeenCalled();
    expect(requestPermissions).not.toHaveBeenCalled();
  });

  test('is told when the end of it could not be written: it would begin again', async () => {
    const { steps } = controlOf(source().adapter);
    vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
    await expect(steps.stopStepCounting()).rejects.toThrow('disk full');
  });
});

describe('an import', () => {
  test('stores nothing that it read for somebody who has left', async () => {
    const { adapter } = source();
    const reading = Promise.withResolvers<void>();
    adapter.readRange = async ({ ownerId }) => {
      await reading.promise;
      const at = '2026-03-10T08:00:00.000Z';
      const walk = {
        sourceId: 'watch',
        kind: 'watch',
        displayName: 'שעון',
        version: null,
      } as const;
      return [
        {
          id: 'a',
          ownerId,
          metric: 'steps',
          sourceRecordId: 'a',
          source: walk,
          startAt: at,
          endAt: at,
          value: 100,
          unit: 'count',
          receivedAt: at,
          revision: 1,
        },
      ];
    };
    const { steps, become } = controlOf(adapter);
    const imported = steps.syncHealth();
    await turns();
    become({ ownerId: 'omer', accountOwnerId: 'omer', adapter: source().adapter });
    reading.resolve();
    await imported;
    expect(await store.all('health_sample')).toEqual([]);
  });

  test('does not begin before the profile of the account has loaded', async () => {
    const { adapter, reads } = source();
    await controlOf(adapter, { accountOwnerId: null }).steps.syncHealth();
    expect(reads).toEqual([]);
  });
});

describe('choosing the source', () => {
  test.each([
    { activity: 'granted', counts: true },
    { activity: 'ask', counts: false },
  ] as const)('the phone counts at once: $counts, with activity "$activity"', async (chosen) => {
    const { permissions } = window.pretendPhone ?? expect.fail('No pretend phone');
    permissions.set('activity', chosen.activity);
    const { steps } = controlOf(source().adapter);
    await steps.selectAndroidStepSource('phone');
    const recorder = resolveAndroidStepSource('phone').createAdapter({
      ownerId: 'dana',
      timeZone: 'Asia/Jerusalem',
    });
    expect((await recorder.getStatus()).isLiveConnection).toBe(chosen.counts);
  });

  test('refuses what is no source, and whoever has no account', async () => {
    const { adapter } = source();
    const choose = (owner: Partial<StepsOwner>, choice: string) =>
      controlOf(adapter, owner).steps.selectAndroidStepSource(choice as 'phone');
    await expect(choose({}, 'watch')).rejects.toThrow('Invalid step source');
    await expect(choose({ accountOwnerId: null }, 'phone')).rejects.toThrow(
      'Step source unavailable',
    );
  });

  test('a choice that could not be stored does not leave counting shown as running', async () => {
    const { adapter, counting } = source();
    const { steps, shown, updateSettings } = controlOf(adapter);
    steps.followLive(true);
    await turns();
    updateSettings.mockRejectedValueOnce(new Error('disk full'));

    await expect(steps.selectAndroidStepSource('health-connect')).rejects.toThrow('disk full');
    expect(counting.size).toBe(0);
    expect(shown.counting.running).toBe(false);
  });
});

test('whoever asks for the steps hears that they could not be read, until they can', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  const { adapter } = source();
  const { steps } = controlOf(adapter);
  const { readRange } = adapter;

  adapter.readRange = async () => {
    throw new Error('no answer');
  };
  expect(await steps.syncHealth()).toBe(false);
  adapter.readRange = readRange;
  expect(await steps.syncHealth()).toBe(true);
});

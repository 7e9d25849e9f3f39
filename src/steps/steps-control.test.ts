// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { stepCountingKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { CONNECTED_STATUS } from '@/testing/health-status';
import { resolveAndroidStepSource } from './sources/step-sources';
import { stopStepTrackingSession } from './step-tracking';
import { createStepsControl, type StepsControl } from './steps-control';
import type { StepsScope } from './steps-import';
import { type HealthAdapter, type HealthStatus, IDLE_STEP_SOURCE, type LiveSteps } from './types';

const store = new MemoryStore();
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const live: HealthStatus = {
  ...CONNECTED_STATUS,
  adapterId: 'android-pedometer',
  noteKey: 'health.status.androidRecorderAvailable',
};

/** A source that records its reads and live counts, and whose live start can be delayed. */
function source(overrides: Partial<HealthAdapter> = {}) {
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
    ...overrides,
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

function controlOf(adapter: HealthAdapter, overrides: Partial<StepsScope> = {}) {
  const shown = { counting: IDLE_STEP_SOURCE, status: null as HealthStatus | null };
  const record = new AbortController();
  const updateSettings = vi.fn(async () => undefined);
  let scope: StepsScope = {
    store,
    ownerId: 'dana',
    isDemo: false,
    isEnabled: true,
    timeZone: 'Asia/Jerusalem',
    adapter,
    signal: record.signal,
    updateSettings,
    ...overrides,
  };
  const steps = createStepsControl({
    getScope: () => scope,
    showStatus: (_, status) => {
      shown.status = status;
    },
    showCounting: (change) => {
      shown.counting = change(shown.counting);
    },
  });
  const changeAccount = () => {
    record.abort();
    scope = { ...scope, ownerId: 'omer', adapter: source().adapter };
  };
  return { steps, shown, updateSettings, changeAccount };
}

/** Runs all pending promise callbacks. */
const flush = () => vi.advanceTimersByTimeAsync(0);

beforeEach(async () => {
  vi.useFakeTimers({ now: new Date('2026-03-10T09:00:00Z') });
  await store.clearAll();
});

describe('live steps', () => {
  test('import at most every five seconds, and once after the last step', async () => {
    const { adapter, reads, takeStep } = source();
    const { steps, shown } = controlOf(adapter);
    steps.followLive();
    await flush();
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
    { by: 'the application', start: (steps: StepsControl) => void steps.followLive() },
    { by: 'a tap', start: (steps: StepsControl) => void steps.startStepCounting() },
  ])('a start by $by leaves nothing running when it is stopped meanwhile', async ({ start }) => {
    const { adapter, counting, holdStarts, releaseStart } = source();
    const { steps, shown } = controlOf(adapter);
    holdStarts();
    start(steps);
    await flush();

    const stopped = steps.stopStepCounting();
    await flush();
    releaseStart();
    await flush();
    await stopped;

    expect(counting.size).toBe(0);
    expect(shown.counting.running).toBe(false);
  });

  test('two starts at once leave one count, which can be stopped', async () => {
    const { adapter, counting, holdStarts, releaseStart } = source();
    const { steps } = controlOf(adapter);
    holdStarts();
    steps.followLive();
    await flush();
    void steps.startStepCounting();
    await flush();
    releaseStart();
    releaseStart();
    await flush();
    expect(counting.size).toBe(1);

    await steps.stopStepCounting();
    expect(counting.size).toBe(0);
  });

  test('a start that completes after a change of account is stopped', async () => {
    const first = source();
    const { steps, changeAccount } = controlOf(first.adapter);
    first.holdStarts();
    const started = steps.startStepCounting();
    await flush();
    changeAccount();
    first.releaseStart();

    expect(await started).toBe(false);
    expect(first.counting.size).toBe(0);
  });

  test('no import follows once counting has stopped', async () => {
    const { adapter, reads, takeStep } = source();
    const { steps } = controlOf(adapter);
    steps.followLive();
    await flush();
    takeStep();
    await flush();
    await steps.stopStepCounting();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(reads).toHaveLength(1);
  });

  test('movement is shown before the first counted step', async () => {
    let hasMoved = false;
    const { steps, shown } = controlOf(source({ hasSignal: () => hasMoved }).adapter);
    steps.followLive();
    await flush();
    hasMoved = true;
    expect(shown.counting.hasSignal).toBe(false);
    await vi.advanceTimersByTimeAsync(3000);
    expect(shown.counting.hasSignal).toBe(true);
    await steps.stopStepCounting();
  });

  test('nothing is counted without the permission', async () => {
    const { adapter, counting } = source({ requestPermissions: async () => 'denied' });
    const { steps, shown } = controlOf(adapter);
    expect(await steps.startStepCounting()).toBe(false);
    expect(shown.counting.running).toBe(false);
    expect(counting.size).toBe(0);
  });
});

test('signing in again resumes counting, unless the owner had stopped it', async () => {
  const { permissions } = window.pretendPhone ?? expect.fail('No pretend phone');
  permissions.set('activity', 'granted');
  const owner = { ownerId: 'dana', timeZone: 'Asia/Jerusalem' };
  const signIn = async () => {
    const { steps, shown } = controlOf(resolveAndroidStepSource('phone').createAdapter(owner));
    const signOut = steps.followLive();
    await vi.advanceTimersByTimeAsync(10);
    return { steps, signOut, isCounting: shown.counting.running };
  };
  const first = await signIn();
  expect(first.isCounting).toBe(false);
  expect(await first.steps.startStepCounting()).toBe(true);
  first.signOut();
  await stopStepTrackingSession();

  const second = await signIn();
  expect(second.isCounting).toBe(true);
  await second.steps.stopStepCounting();
  expect((await signIn()).isCounting).toBe(false);
});

describe('with a recording that signing out had stopped', () => {
  const counted = { key: stepCountingKey('dana'), value: 'on', updatedAt: '' };
  beforeEach(async () => {
    window.pretendPhone?.permissions.set('activity', 'granted');
    await store.upsert('app_meta', counted);
  });
  afterEach(() => void vi.restoreAllMocks());

  test('an owner who signs out again meanwhile is not recorded', async () => {
    const requestPermissions = vi.fn(async () => 'granted' as const);
    const getStatus = async () => ({ ...live, isLiveConnection: false });
    const { steps } = controlOf(source({ getStatus, requestPermissions }).adapter);
    const leave = steps.followLive();
    const read = vi.spyOn(store, 'get').mockImplementationOnce(async () => {
      leave();
      return counted;
    });
    await flush();
    expect(read).toHaveBeenCalled();
    expect(requestPermissions).not.toHaveBeenCalled();
  });

  test('stopping fails if it cannot be saved, since counting would resume', async () => {
    const { steps } = controlOf(source().adapter);
    vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
    await expect(steps.stopStepCounting()).rejects.toThrow('disk full');
  });
});

describe('an import', () => {
  test('stores nothing when the account has changed meanwhile', async () => {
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
    const { steps, changeAccount } = controlOf(adapter);
    const imported = steps.syncHealth();
    await flush();
    changeAccount();
    reading.resolve();
    await imported;
    expect(await store.all('health_sample')).toEqual([]);
  });

  test('does not begin before the profile of the account has loaded', async () => {
    const { adapter, reads } = source();
    await controlOf(adapter, { isEnabled: false }).steps.syncHealth();
    expect(reads).toEqual([]);
  });
});

describe('choosing the source', () => {
  test.each([
    { activity: 'granted', counts: true },
    { activity: 'ask', counts: false },
  ] as const)(
    'starts the recording: $counts, with the activity permission "$activity"',
    async (chosen) => {
      const { permissions } = window.pretendPhone ?? expect.fail('No pretend phone');
      permissions.set('activity', chosen.activity);
      const { steps } = controlOf(source().adapter);
      await steps.selectAndroidStepSource('phone');
      const recorder = resolveAndroidStepSource('phone').createAdapter({
        ownerId: 'dana',
        timeZone: 'Asia/Jerusalem',
      });
      expect((await recorder.getStatus()).isLiveConnection).toBe(chosen.counts);
    },
  );

  test('fails for an unknown source and without an account', async () => {
    const { adapter } = source();
    const choose = (owner: Partial<StepsScope>, choice: string) =>
      controlOf(adapter, owner).steps.selectAndroidStepSource(choice as 'phone');
    await expect(choose({}, 'watch')).rejects.toThrow('Invalid step source');
    await expect(choose({ isEnabled: false }, 'phone')).rejects.toThrow('Step source unavailable');
  });

  test('shows counting as stopped when the choice cannot be saved', async () => {
    const { adapter, counting } = source();
    const { steps, shown, updateSettings } = controlOf(adapter);
    steps.followLive();
    await flush();
    updateSettings.mockRejectedValueOnce(new Error('disk full'));

    await expect(steps.selectAndroidStepSource('health-connect')).rejects.toThrow('disk full');
    expect(counting.size).toBe(0);
    expect(shown.counting.running).toBe(false);
  });
});

test('syncHealth returns false while the source cannot be read', async () => {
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

import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import type { RecordedDay, RecorderStatus, StepRecorder } from '@/platform/step-recorder/types';

const timeZone = 'Asia/Jerusalem';
const live: RecorderStatus = {
  availability: 'available',
  enabled: true,
  subscriptionActive: true,
  ownerMatches: true,
  timeZone,
  lastSyncAt: '2026-03-10T07:00:00.000Z',
};

const recorder = {
  getStatusAsync: vi.fn<StepRecorder['getStatusAsync']>(),
  startAsync: vi.fn<StepRecorder['startAsync']>(),
  stopAsync: vi.fn<StepRecorder['stopAsync']>(),
  forgetOwnerAsync: vi.fn<StepRecorder['forgetOwnerAsync']>(),
  readDaysAsync: vi.fn<StepRecorder['readDaysAsync']>(),
  readStepsWindowAsync: vi.fn<NonNullable<StepRecorder['readStepsWindowAsync']>>(),
} satisfies StepRecorder;

const load = vi.fn(async (): Promise<StepRecorder | null> => recorder);
vi.mock('@/platform/step-recorder', () => ({ stepRecorder: { load } }));

const activity = { read: vi.fn(), request: vi.fn() };
vi.mock('@/platform/runtime-permissions', () => ({ runtimePermissions: activity }));

/** Loads the modules again, as in a new process. */
async function startProcess() {
  vi.resetModules();
  const { AndroidPedometerAdapter } = await import('./android-pedometer-adapter');
  const recording = await import('./step-recorder');
  return { ...recording, adapter: new AndroidPedometerAdapter('dana', timeZone) };
}

// Loads the modules before the first test, which could time out on a busy machine.
beforeAll(async () => {
  await startProcess();
}, 60_000);

beforeEach(() => {
  vi.resetAllMocks();
  load.mockResolvedValue(recorder);
  activity.read.mockResolvedValue({ granted: true, canAskAgain: true });
  recorder.getStatusAsync.mockResolvedValue(live);
  recorder.startAsync.mockResolvedValue(live);
});

test.each<{ native: Partial<RecorderStatus>; status: object }>([
  { native: {}, status: { isLiveConnection: true, permissions: 'granted' } },
  {
    native: { timeZone: 'Europe/London' },
    status: { isLiveConnection: false, noteKey: 'health.status.androidRecorderDisabled' },
  },
  {
    native: { availability: 'owner-mismatch', ownerMatches: false },
    status: { noteKey: 'health.status.androidRecorderOwnerMismatch', lastSyncAt: null },
  },
  {
    native: { availability: 'permission-required' },
    status: { availability: 'needs-permission', permissions: 'denied' },
  },
  {
    native: { subscriptionActive: false },
    status: { isLiveConnection: false, availability: 'available', permissions: 'not-requested' },
  },
])('maps the recorder status $native to $status', async ({ native, status }) => {
  recorder.getStatusAsync.mockResolvedValue({ ...live, ...native });
  const { adapter } = await startProcess();
  expect(await adapter.getStatus()).toMatchObject(status);
});

test('reports a missing recorder and starts nothing', async () => {
  load.mockRejectedValue(new Error('broken build'));
  const { adapter, stopAndroidRecording } = await startProcess();
  expect(await adapter.getStatus()).toMatchObject({
    availability: 'platform-unsupported',
    noteKey: 'health.status.androidRecorderMissing',
  });
  expect(await adapter.requestPermissions(['steps'])).toBe('not-applicable');
  await stopAndroidRecording();
  expect(load).toHaveBeenCalledOnce();
});

describe('a start', () => {
  /** Delays the recorder's next start until the returned promise is settled. */
  function slowStart() {
    const starting = Promise.withResolvers<RecorderStatus>();
    recorder.startAsync.mockReturnValueOnce(starting.promise);
    return starting;
  }
  const began = (times: number) =>
    vi.waitFor(() => expect(recorder.startAsync).toHaveBeenCalledTimes(times));

  test('is denied without the activity permission', async () => {
    activity.read.mockResolvedValue({ granted: false, canAskAgain: true });
    activity.request.mockResolvedValue({ granted: false, canAskAgain: false });
    const { adapter } = await startProcess();
    expect(await adapter.requestPermissions(['steps'])).toBe('denied');
    expect(recorder.startAsync).not.toHaveBeenCalled();
  });

  type Process = Awaited<ReturnType<typeof startProcess>>;
  test.each([
    { by: 'a stop of its owner', stop: (all: Process) => all.stopAndroidRecording('dana') },
    { by: 'a stop of all owners', stop: (all: Process) => all.stopAndroidRecording() },
    {
      by: 'deleting its owner',
      stop: (all: Process) => all.forgetAndroidRecordingOwner('dana'),
      end: recorder.forgetOwnerAsync,
    },
    { by: 'revoking the access', stop: (all: Process) => all.adapter.revoke() },
  ])('that is under way is ended by $by', async ({ stop, end = recorder.stopAsync }) => {
    const process = await startProcess();
    const starting = slowStart();
    const answer = process.adapter.requestPermissions(['steps']);
    await began(1);
    const stopped = stop(process);
    starting.resolve(live);
    expect(end).not.toHaveBeenCalled();

    expect(await answer).toBe('denied');
    await stopped;
    expect(end).toHaveBeenCalledOnce();
    expect(process.adapter.hasSignal()).toBe(false);
  });

  type Starting = ReturnType<typeof slowStart>;
  test.each([
    { ending: 'succeeds', end: (starting: Starting) => starting.resolve(live) },
    { ending: 'fails', end: (starting: Starting) => starting.reject(new Error('busy')) },
  ])('that is superseded and $ending leaves the newer recording running', async (row) => {
    const { adapter } = await startProcess();
    const starting = slowStart();
    const older = adapter.requestPermissions(['steps']);
    await began(1);
    const newer = adapter.requestPermissions(['steps']);

    row.end(starting);

    expect(await older).toBe('denied');
    expect(await newer).toBe('granted');
    expect(recorder.stopAsync).not.toHaveBeenCalled();
    expect(adapter.hasSignal()).toBe(true);
  });

  test('continues when another owner is stopped', async () => {
    const { adapter, stopAndroidRecording } = await startProcess();
    const starting = slowStart();
    const answer = adapter.requestPermissions(['steps']);
    await began(1);
    const stopped = stopAndroidRecording('noa');
    starting.resolve(live);
    expect(await answer).toBe('granted');
    await stopped;
  });
});

describe('recorded days', () => {
  const day: RecordedDay = {
    date: '2026-03-10',
    count: 5200,
    startAt: '2026-03-09T22:00:00Z',
    endAt: '2026-03-10T15:00:00Z',
    observedAt: '2026-03-10T15:00:00Z',
  };
  const range = { ownerId: 'dana', timeZone, from: '2026-03-10', to: '2026-03-11' };
  const read = async (found: RecordedDay[], readRange = range) => {
    recorder.readDaysAsync.mockResolvedValue(found);
    const { adapter } = await startProcess();
    return adapter.readRange({ ...readRange, metric: 'steps' });
  };

  test('become samples whose revision is the time of observation', async () => {
    expect(await read([day])).toMatchObject([
      {
        sourceRecordId: 'Asia/Jerusalem:2026-03-10',
        value: 5200,
        startAt: '2026-03-09T22:00:00.000Z',
        revision: Date.parse(day.observedAt),
      },
    ]);
    expect(await read([{ ...day, count: 0 }])).toMatchObject([{ value: 0 }]);
  });

  test.each<{ fault: string; change: Partial<RecordedDay> }>([
    { fault: 'begins on the day before', change: { startAt: '2026-03-09T21:59:59Z' } },
    { fault: 'runs into the next day', change: { endAt: '2026-03-10T22:00:01Z' } },
    { fault: 'was observed before its end', change: { observedAt: '2026-03-10T14:59:59Z' } },
    { fault: 'lies outside the range', change: { date: '2026-03-09' } },
    { fault: 'counts half a step', change: { count: 0.5 } },
    { fault: 'has no time', change: { startAt: '' } },
  ])('are dropped when the record $fault', async ({ change }) => {
    expect(await read([{ ...day, ...change }])).toEqual([]);
  });

  test('are not returned for another owner or time zone', async () => {
    expect(await read([day], { ...range, ownerId: 'noa' })).toEqual([]);
    expect(await read([day], { ...range, timeZone: 'Europe/London' })).toEqual([]);
  });
});

test('returns no window from a recorder that cannot count them', async () => {
  const { readStepsWindowAsync: _, ...older } = recorder;
  const window = { ownerId: 'dana', timeZone, start: new Date(0), end: new Date(1) };
  recorder.readStepsWindowAsync.mockResolvedValue(30);
  expect(await (await startProcess()).adapter.readStepsWindow(window)).toBe(30);
  load.mockResolvedValue(older);
  expect(await (await startProcess()).adapter.readStepsWindow(window)).toBeNull();
});

test('updates live steps while the application is in the foreground', async () => {
  vi.useFakeTimers();
  const { adapter } = await startProcess();
  // Imported after the module reset, so that it is the instance the adapter listens to.
  const { application } = await import('@/platform/pretend-phone/app-state');
  const onUpdate = vi.fn();
  const stop = await adapter.startLive({ ownerId: 'dana', timeZone, onUpdate });

  vi.advanceTimersByTime(30_000);
  expect(onUpdate).toHaveBeenCalledTimes(2);
  application.leave();
  vi.advanceTimersByTime(60_000);
  expect(onUpdate).toHaveBeenCalledTimes(2);
  application.open();
  expect(onUpdate).toHaveBeenCalledTimes(3);

  stop?.();
  vi.advanceTimersByTime(60_000);
  expect(onUpdate).toHaveBeenCalledTimes(3);
});

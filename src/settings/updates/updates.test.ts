import { expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import { EXERCISES } from '@/catalogue';
import type { UpdateInstallation } from '@/platform/updates/types';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
import { startNight } from '@/sleep/tonight/record/active-night';
import { MemoryStore } from '@/store/memory-store';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { startSession } from '@/store/workout-sessions';
import {
  type AndroidRelease,
  AppUpdateCoordinator,
  type AppUpdateCoordinatorDeps,
  newerAndroidRelease,
} from './app-update-coordinator';
import { readUpdateBlocker } from './update-blocker';

const phone: UpdateInstallation = {
  platform: 'android',
  distributionChannel: 'apk',
  nativeVersion: '1.0.0',
  nativeBuild: 41,
  contentVersion: null,
  updateId: null,
  runtimeVersion: '1.0.0',
  supported: true,
  downloaded: null,
};
const release: AndroidRelease = {
  version: '1.1.0',
  versionCode: 42,
  downloadUrl: 'https://ovra.example/download/ovra.apk',
  sizeBytes: 1,
  sha256: 'a'.repeat(64),
};
const newer = { version: '1.0.1' };

function begin(
  given: Partial<AppUpdateCoordinatorDeps> = {},
  adapter: Partial<AppUpdateCoordinatorDeps['adapter']> = {},
) {
  const reload = vi.fn(async () => undefined);
  const publish = vi.fn();
  const coordinator = new AppUpdateCoordinator(
    {
      adapter: {
        installation: async () => phone,
        check: async () => newer,
        download: async () => newer,
        reload,
        ...adapter,
      },
      latest: async () => ({ latestAndroid: release }),
      readBlocker: async () => null,
      isCurrent: () => true,
      isForeground: () => true,
      openDownload: async () => undefined,
      ...given,
    },
    publish,
  );
  return { coordinator, reload, publish };
}

const fails = () => Promise.reject(new Error('broken'));
const offline = () => Promise.reject(new ApiError('offline'));

test('newer content is found, downloaded and started', async () => {
  const { coordinator, reload } = begin();
  await coordinator.check();
  expect(coordinator.snapshot()).toMatchObject({ phase: 'available', latestAndroid: release });
  await coordinator.download();
  expect(coordinator.snapshot()).toMatchObject({ phase: 'ready', candidate: newer });
  await coordinator.apply();
  expect(reload).toHaveBeenCalledOnce();
});

test.each([
  { when: 'nothing is new', adapter: { check: async () => null }, phase: 'current', error: null },
  {
    when: 'the content cannot be asked',
    adapter: { check: fails },
    phase: 'current',
    error: 'check',
  },
  { when: 'there is no network', given: { latest: offline }, phase: 'available', error: 'offline' },
  {
    when: 'some was downloaded before',
    adapter: { installation: async () => ({ ...phone, downloaded: newer }), check: fails },
    phase: 'ready',
    error: 'check',
  },
  {
    when: 'this installation takes none',
    adapter: { installation: async () => ({ ...phone, supported: false }) },
    phase: 'unsupported',
    error: null,
  },
  {
    when: 'the installation cannot be read',
    adapter: { installation: fails },
    phase: 'unsupported',
    error: 'check',
  },
])('a check when $when: $phase', async ({ given, adapter, phase, error }) => {
  const { coordinator } = begin(given, adapter);
  await coordinator.check();
  expect(coordinator.snapshot()).toMatchObject({ phase, error });
});

test.each([
  { when: 'a night runs', given: { readBlocker: async () => 'sleep' as const }, blocker: 'sleep' },
  { when: 'nobody looks', given: { isForeground: () => false }, blocker: 'background' },
  { when: 'that cannot be read', given: { readBlocker: fails }, blocker: null, error: 'apply' },
])('nothing starts again when $when', async ({ given, blocker, error = null }) => {
  const { coordinator, reload } = begin(given);
  await coordinator.check();
  await coordinator.download();
  await coordinator.apply();
  expect(coordinator.snapshot()).toMatchObject({ phase: 'ready', blocker, error });
  expect(reload).not.toHaveBeenCalled();
});

test.each(['the visit ends', 'another account comes'])(
  'one thing happens at a time, and nothing is published once %s',
  async (end) => {
    const check = vi.fn(async () => newer);
    let isCurrent = true;
    const { coordinator, publish } = begin({ isCurrent: () => isCurrent }, { check });
    await coordinator.initialize();
    const checks = [coordinator.check(), coordinator.check()];
    expect(coordinator.snapshot().phase).toBe('checking');
    const published = publish.mock.calls.length;
    if (end === 'the visit ends') coordinator.dispose();
    else isCurrent = false;
    await Promise.all(checks);
    expect(check).toHaveBeenCalledOnce();
    expect(publish).toHaveBeenCalledTimes(published);
  },
);

test.each([
  { on: {}, offered: true },
  { on: { nativeBuild: 42 }, offered: false },
  { on: { nativeBuild: null }, offered: false },
  { on: { distributionChannel: 'google-play' }, offered: false },
  { on: { platform: 'web', nativeBuild: null }, offered: true },
  { on: { platform: 'ios' }, offered: false },
])('release 42 on $on is offered: $offered', ({ on, offered }) => {
  const found = newerAndroidRelease({ latestAndroid: release, installation: { ...phone, ...on } });
  expect(found).toBe(offered ? release : null);
});

test('a forgotten night and a workout that waits keep the application from starting again', async () => {
  const store = new MemoryStore();
  const ownerId = 'dana';
  const workoutId = EXERCISES[0]?.id ?? '';
  const begun = await withWorkoutOwnerLock(store, ownerId, (store) =>
    startSession(store, { ownerId, workoutId, date: '2026-03-01', planned: false }),
  );
  const left = (state: string) => store.upsert('workout_session', { ...begun, state });
  await left('completed');
  expect(await readUpdateBlocker(store, ownerId)).toBeNull();
  await left('awaiting-summary');
  expect(await readUpdateBlocker(store, 'omer')).toBeNull();
  expect(await readUpdateBlocker(store, ownerId)).toBe('workout');
  await startNight(store, {
    ownerId,
    startedAt: Date.now() - 20 * 3_600_000,
    alarm: DEFAULT_SLEEP_ALARM,
  });
  expect(await readUpdateBlocker(store, ownerId)).toBe('sleep');
});

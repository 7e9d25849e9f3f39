import { expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import { EXERCISES } from '@/catalogue';
import type { UpdateInstallation } from '@/platform/updates/types';
import { startNight } from '@/sleep/active-night/active-night';
import { DEFAULT_SLEEP_ALARM } from '@/sleep/alarm/sleep-alarms';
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
const update = { version: '1.0.1' };

function createCoordinator(
  deps: Partial<AppUpdateCoordinatorDeps> = {},
  adapter: Partial<AppUpdateCoordinatorDeps['adapter']> = {},
) {
  const reload = vi.fn(async () => undefined);
  const publish = vi.fn();
  const coordinator = new AppUpdateCoordinator(
    {
      adapter: {
        installation: async () => phone,
        check: async () => update,
        download: async () => update,
        reload,
        ...adapter,
      },
      latest: async () => ({ latestAndroid: release }),
      readBlocker: async () => null,
      isCurrent: () => true,
      isForeground: () => true,
      openDownload: async () => undefined,
      ...deps,
    },
    publish,
  );
  return { coordinator, reload, publish };
}

const fails = () => Promise.reject(new Error('broken'));
const offline = () => Promise.reject(new ApiError('offline'));

test('finds, downloads and applies a content update', async () => {
  const { coordinator, reload } = createCoordinator();
  await coordinator.check();
  expect(coordinator.snapshot()).toMatchObject({ phase: 'available', latestAndroid: release });
  await coordinator.download();
  expect(coordinator.snapshot()).toMatchObject({ phase: 'ready', candidate: update });
  await coordinator.apply();
  expect(reload).toHaveBeenCalledOnce();
});

test.each([
  {
    when: 'there is no update',
    adapter: { check: async () => null },
    phase: 'current',
    error: null,
  },
  {
    when: 'the check for content fails',
    adapter: { check: fails },
    phase: 'current',
    error: 'check',
  },
  { when: 'there is no network', deps: { latest: offline }, phase: 'available', error: 'offline' },
  {
    when: 'an update was downloaded before',
    adapter: { installation: async () => ({ ...phone, downloaded: update }), check: fails },
    phase: 'ready',
    error: 'check',
  },
  {
    when: 'the installation does not support updates',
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
])('ends a check in phase "$phase" when $when', async ({ deps, adapter, phase, error }) => {
  const { coordinator } = createCoordinator(deps, adapter);
  await coordinator.check();
  expect(coordinator.snapshot()).toMatchObject({ phase, error });
});

test.each([
  {
    when: 'a night is being recorded',
    deps: { readBlocker: async () => 'sleep' as const },
    blocker: 'sleep',
  },
  {
    when: 'the application is in the background',
    deps: { isForeground: () => false },
    blocker: 'background',
  },
  {
    when: 'the blocker cannot be read',
    deps: { readBlocker: fails },
    blocker: null,
    error: 'apply',
  },
])('does not restart when $when', async ({ deps, blocker, error = null }) => {
  const { coordinator, reload } = createCoordinator(deps);
  await coordinator.check();
  await coordinator.download();
  await coordinator.apply();
  expect(coordinator.snapshot()).toMatchObject({ phase: 'ready', blocker, error });
  expect(reload).not.toHaveBeenCalled();
});

test.each(['the screen is left', 'the account has changed'])(
  'runs one check at a time, and publishes nothing once %s',
  async (end) => {
    const check = vi.fn(async () => update);
    let isCurrent = true;
    const { coordinator, publish } = createCoordinator({ isCurrent: () => isCurrent }, { check });
    await coordinator.initialize();
    const checks = [coordinator.check(), coordinator.check()];
    expect(coordinator.snapshot().phase).toBe('checking');
    const published = publish.mock.calls.length;
    if (end === 'the screen is left') coordinator.dispose();
    else isCurrent = false;
    await Promise.all(checks);
    expect(check).toHaveBeenCalledOnce();
    expect(publish).toHaveBeenCalledTimes(published);
  },
);

test('still says what prevents the restart after the download of a release', async () => {
  const { coordinator } = createCoordinator({ isForeground: () => false, openDownload: fails });
  await coordinator.check();
  await coordinator.download();
  await coordinator.apply();
  await coordinator.openApk();
  expect(coordinator.snapshot()).toMatchObject({ blocker: 'background', error: 'apk' });
});

test.each([
  { on: {}, offered: true },
  { on: { nativeBuild: 42 }, offered: false },
  { on: { nativeBuild: null }, offered: false },
  { on: { distributionChannel: 'google-play' }, offered: false },
  { on: { platform: 'web', nativeBuild: null }, offered: true },
  { on: { platform: 'ios' }, offered: false },
])('offers release 42 on $on: $offered', ({ on, offered }) => {
  const found = newerAndroidRelease({ latestAndroid: release, installation: { ...phone, ...on } });
  expect(found).toBe(offered ? release : null);
});

test('is blocked by an open workout, and by a night that was never ended', async () => {
  const store = new MemoryStore();
  const ownerId = 'dana';
  const workoutId = EXERCISES[0]?.id ?? '';
  const begun = await withWorkoutOwnerLock(store, ownerId, (store) =>
    startSession(store, { ownerId, workoutId, date: '2026-03-01', planned: false }),
  );
  const setState = (state: string) => store.upsert('workout_session', { ...begun, state });
  await setState('completed');
  expect(await readUpdateBlocker(store, ownerId)).toBeNull();
  await setState('awaiting-summary');
  expect(await readUpdateBlocker(store, 'omer')).toBeNull();
  expect(await readUpdateBlocker(store, ownerId)).toBe('workout');
  await startNight(store, {
    ownerId,
    startedAt: Date.now() - 20 * 3_600_000,
    alarm: DEFAULT_SLEEP_ALARM,
  });
  expect(await readUpdateBlocker(store, ownerId)).toBe('sleep');
});

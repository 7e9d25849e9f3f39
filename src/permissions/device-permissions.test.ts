// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { nightModule } from '@/platform/night-module';
import { completeNightModule } from '@/platform/night-module/complete';
import { phone } from '@/testing/phone';
import {
  type DevicePermissionKind,
  permissionState,
  readDevicePermission,
  requestDevicePermission,
} from './device-permissions';

beforeEach(() => void vi.restoreAllMocks());

test.each<{ kind: DevicePermissionKind; name: 'activity' | 'notifications' | 'camera' }>([
  { kind: 'activity', name: 'activity' },
  { kind: 'notifications', name: 'notifications' },
  { kind: 'camera', name: 'camera' },
])('requests $kind in a dialog, which can block it', async ({ kind, name }) => {
  const { permissions } = phone();
  permissions.answerWith(name, 'blocked');
  expect(await readDevicePermission(kind)).toBe('ask');
  expect(await requestDevicePermission(kind)).toBe('blocked');
  // For the activity permission, Android reports this only in response to a request.
  expect(await readDevicePermission(kind)).toBe(kind === 'activity' ? 'ask' : 'blocked');
  permissions.set(name, 'granted');
  expect(await readDevicePermission(kind)).toBe('granted');
});

test('requests exact alarms on a settings page', async () => {
  const { permissions, systemPages } = phone();
  expect(await requestDevicePermission('exactAlarm')).toBe('ask');
  expect(systemPages.current()).toBe('exact-alarms');
  permissions.set('exact-alarms', 'granted');
  expect(await readDevicePermission('exactAlarm')).toBe('granted');
});

test.each([
  { what: 'is missing', load: async () => null },
  { what: 'lacks the operation', load: async () => completeNightModule({}) },
  {
    what: 'returns an unknown status',
    load: async () => completeNightModule({ exactAlarmStatusAsync: async () => '' }),
  },
  { what: 'does not load', load: () => Promise.reject(new Error('broken')) },
])('reports exact alarms as unavailable when the night module $what', async ({ load }) => {
  vi.spyOn(nightModule, 'load').mockImplementation(load);
  expect(await readDevicePermission('exactAlarm')).toBe('unavailable');
  expect(await requestDevicePermission('exactAlarm')).toBe('unavailable');
});

test('can ask again when the platform does not say', () => {
  expect(permissionState({ granted: false })).toBe('ask');
});

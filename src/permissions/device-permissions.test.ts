// @vitest-environment jsdom
import { beforeEach, expect, test, vi } from 'vitest';
import { nightModule } from '@/platform/night-module';
import { completeNightModule } from '@/platform/night-module/complete';
import type { PretendPhone } from '@/platform/pretend-phone';
import {
  type DevicePermissionKind,
  permissionState,
  readDevicePermission,
  requestDevicePermission,
} from './device-permissions';

function pretendPhone(): PretendPhone {
  if (!window.pretendPhone) throw new Error('The page has no pretend phone');
  return window.pretendPhone;
}

beforeEach(() => {
  vi.restoreAllMocks();
  const { permissions, systemPages } = pretendPhone();
  for (const name of ['activity', 'notifications', 'camera', 'exact-alarms'] as const) {
    permissions.set(name, 'ask');
    permissions.answerWith(name, 'granted');
  }
  systemPages.close();
});

test.each<{ kind: DevicePermissionKind; name: 'activity' | 'notifications' | 'camera' }>([
  { kind: 'activity', name: 'activity' },
  { kind: 'notifications', name: 'notifications' },
  { kind: 'camera', name: 'camera' },
])('$kind is granted in a dialog, or blocked for good', async ({ kind, name }) => {
  const { permissions } = pretendPhone();
  permissions.answerWith(name, 'blocked');
  expect(await readDevicePermission(kind)).toBe('ask');
  expect(await requestDevicePermission(kind)).toBe('blocked');
  // Android does not tell this of the activity permission until it is asked again.
  expect(await readDevicePermission(kind)).toBe(kind === 'activity' ? 'ask' : 'blocked');
  permissions.set(name, 'granted');
  expect(await readDevicePermission(kind)).toBe('granted');
});

test('exact alarms are granted on a page of the settings, after the request', async () => {
  const { permissions, systemPages } = pretendPhone();
  expect(await requestDevicePermission('exactAlarm')).toBe('ask');
  expect(systemPages.current()).toBe('exact-alarms');
  permissions.set('exact-alarms', 'granted');
  expect(await readDevicePermission('exactAlarm')).toBe('granted');
});

test.each([
  { what: 'is missing', load: async () => null },
  { what: 'lacks the operation', load: async () => completeNightModule({}) },
  {
    what: 'answers something else',
    load: async () => completeNightModule({ exactAlarmStatusAsync: async () => '' }),
  },
  { what: 'does not load', load: () => Promise.reject(new Error('broken')) },
])('a night module that $what makes exact alarms unavailable', async ({ load }) => {
  vi.spyOn(nightModule, 'load').mockImplementation(load);
  expect(await readDevicePermission('exactAlarm')).toBe('unavailable');
  expect(await requestDevicePermission('exactAlarm')).toBe('unavailable');
});

test('an answer that does not say whether to ask again can be asked again', () => {
  expect(permissionState({ granted: false })).toBe('ask');
});

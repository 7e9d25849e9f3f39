import type { DeviceDescriptor } from '@/api/sign-in-schemas';
import { buildSettings } from '@/platform/build-settings';

/** What the account's list of signed-in devices tells of this one. */
export function currentDevice(): DeviceDescriptor {
  return {
    platform: 'android',
    name: null,
    osVersion: buildSettings.androidApiLevel()?.toString() ?? null,
    appVersion: buildSettings.applicationVersion(),
  };
}

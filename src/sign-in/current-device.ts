import type { DeviceDescriptor } from '@/api/sign-in-schemas';
import { buildSettings } from '@/platform/build-settings';

type Device = {
  system: string;
  name?: string | null;
  systemVersion?: string | number | null;
  applicationVersion?: string | null;
};

/** Describes a device for the account's list of signed-in devices. */
export function buildDevice(device: Device): DeviceDescriptor {
  const { system, name = null, systemVersion, applicationVersion = null } = device;
  return {
    platform: system === 'android' || system === 'ios' ? system : 'web',
    name,
    osVersion: systemVersion?.toString() ?? null,
    appVersion: applicationVersion,
  };
}

export const currentDevice = (): DeviceDescriptor =>
  buildDevice({
    system: 'android',
    systemVersion: buildSettings.androidApiLevel(),
    applicationVersion: buildSettings.applicationVersion(),
  });

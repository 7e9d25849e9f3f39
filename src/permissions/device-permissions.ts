import { logFailure } from '@/platform/log-failure';
import { nightModule } from '@/platform/night-module';
import type { NightModule } from '@/platform/night-module/types';
import { notifications } from '@/platform/notifications';
import { runtimePermissions } from '@/platform/runtime-permissions';
import { requestStepsNotificationPermission } from './notification-permission';
import { getScreenTimePermission, openScreenTimeSettings } from './screen-time-permission';

export type DevicePermissionKind =
  | 'activity'
  | 'notifications'
  | 'camera'
  | 'microphone'
  | 'screenTime'
  | 'batteryOptimization'
  | 'exactAlarm';

/** "ask": can be requested. "blocked": can only be changed in the phone's settings. */
export type DevicePermissionState = 'granted' | 'ask' | 'blocked' | 'unavailable';

export function permissionState(answer: {
  granted: boolean;
  canAskAgain?: boolean;
}): Exclude<DevicePermissionState, 'unavailable'> {
  if (answer.granted) return 'granted';
  return answer.canAskAgain === false ? 'blocked' : 'ask';
}

type Permission = {
  read(): Promise<DevicePermissionState>;
  /** Shows the dialog or the settings page. Returns a state only if it need not be read again. */
  request(): Promise<DevicePermissionState | undefined>;
};

const activity: Permission = {
  read: async () => ((await runtimePermissions.read('activity')).granted ? 'granted' : 'ask'),
  async request() {
    const state = permissionState(await runtimePermissions.request('activity'));
    return state === 'granted' ? undefined : state;
  },
};

const dialogPermission = (name: 'camera' | 'microphone'): Permission => ({
  read: async () => permissionState(await runtimePermissions.read(name)),
  async request() {
    await runtimePermissions.request(name);
    return undefined;
  },
});

type Operation = Extract<keyof NightModule, `${string}StatusAsync` | `open${string}`>;

async function callNightModule(operation: Operation) {
  const module = await nightModule.load();
  return module && { answer: await module[operation]() };
}

const settingsPagePermission = (status: Operation, open: Operation): Permission => ({
  async read() {
    const answer = (await callNightModule(status))?.answer;
    return answer === 'granted' || answer === 'ask' ? answer : 'unavailable';
  },
  request: async () => ((await callNightModule(open)) ? undefined : 'unavailable'),
});

const permissions: Record<DevicePermissionKind, Permission> = {
  activity,
  notifications: {
    read: async () => permissionState(await notifications.readPermission()),
    async request() {
      await requestStepsNotificationPermission();
      return undefined;
    },
  },
  camera: dialogPermission('camera'),
  microphone: dialogPermission('microphone'),
  screenTime: {
    read: getScreenTimePermission,
    request: async () =>
      (await openScreenTimeSettings()) === 'unavailable' ? 'unavailable' : undefined,
  },
  batteryOptimization: settingsPagePermission(
    'batteryOptimizationStatusAsync',
    'openBatteryOptimizationSettingsAsync',
  ),
  exactAlarm: settingsPagePermission('exactAlarmStatusAsync', 'openExactAlarmSettingsAsync'),
};

export const DEVICE_PERMISSION_KINDS = Object.keys(permissions) as DevicePermissionKind[];

/** Reads the state without showing a dialog. Never rejects. */
export async function readDevicePermission(
  kind: DevicePermissionKind,
): Promise<DevicePermissionState> {
  try {
    return await permissions[kind].read();
  } catch (reason) {
    logFailure(`reading the permission "${kind}"`)(reason);
    return 'unavailable';
  }
}

/**
 * Requests a permission and returns its state. Never rejects. For permissions that are granted on a
 * settings page, this is the state before the user has changed it.
 */
export async function requestDevicePermission(
  kind: DevicePermissionKind,
): Promise<DevicePermissionState> {
  try {
    return (await permissions[kind].request()) ?? (await permissions[kind].read());
  } catch (reason) {
    logFailure(`requesting the permission "${kind}"`)(reason);
    return 'unavailable';
  }
}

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

/** "ask": a request still leads somewhere. "blocked": only the phone's own settings do. */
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
  /** Asks, or opens the page of the settings; returns early with an answer that is final. */
  request(): Promise<DevicePermissionState | undefined>;
};

const activity: Permission = {
  read: async () => ((await runtimePermissions.read('activity')).granted ? 'granted' : 'ask'),
  async request() {
    const state = permissionState(await runtimePermissions.request('activity'));
    return state === 'granted' ? undefined : state;
  },
};

const inDialog = (name: 'camera' | 'microphone'): Permission => ({
  read: async () => permissionState(await runtimePermissions.read(name)),
  async request() {
    await runtimePermissions.request(name);
    return undefined;
  },
});

type Operation = Extract<keyof NightModule, `${string}StatusAsync` | `open${string}`>;

async function onNightModule(operation: Operation) {
  const module = await nightModule.load();
  return module && { answer: await module[operation]() };
}

const onPageOf = (status: Operation, open: Operation): Permission => ({
  async read() {
    const answer = (await onNightModule(status))?.answer;
    return answer === 'granted' || answer === 'ask' ? answer : 'unavailable';
  },
  request: async () => ((await onNightModule(open)) ? undefined : 'unavailable'),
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
  camera: inDialog('camera'),
  microphone: inDialog('microphone'),
  screenTime: {
    read: getScreenTimePermission,
    request: async () =>
      (await openScreenTimeSettings()) === 'unavailable' ? 'unavailable' : undefined,
  },
  batteryOptimization: onPageOf(
    'batteryOptimizationStatusAsync',
    'openBatteryOptimizationSettingsAsync',
  ),
  exactAlarm: onPageOf('exactAlarmStatusAsync', 'openExactAlarmSettingsAsync'),
};

/** Never asks and never fails. */
export async function readDevicePermission(
  kind: DevicePermissionKind,
): Promise<DevicePermissionState> {
  try {
    return await permissions[kind].read();
  } catch {
    return 'unavailable';
  }
}

/**
 * Asks for a permission and tells what came of it. What is given on a page of the phone's settings
 * shows only once the person comes back from there.
 */
export async function requestDevicePermission(
  kind: DevicePermissionKind,
): Promise<DevicePermissionState> {
  try {
    return (await permissions[kind].request()) ?? (await permissions[kind].read());
  } catch {
    return 'unavailable';
  }
}

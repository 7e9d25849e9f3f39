import type { DevicePermissionKind, DevicePermissionState } from '../device-permissions';

/** "checking": not read yet. */
export type ShownState = DevicePermissionState | 'checking';
export type PermissionStates = Record<DevicePermissionKind, ShownState>;

export const NOT_READ: PermissionStates = {
  activity: 'checking',
  notifications: 'checking',
  camera: 'checking',
  microphone: 'checking',
  screenTime: 'checking',
  batteryOptimization: 'checking',
  exactAlarm: 'checking',
};

import { useReducer, useState } from 'react';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import {
  type DevicePermissionKind,
  type DevicePermissionState,
  readDevicePermission,
} from '../device-permissions';
import { recheckScreenTimePermission } from '../screen-time-permission';

/** "checking": not read yet. */
export type ShownState = DevicePermissionState | 'checking';

type Result = { state: DevicePermissionState; reading: number };

/** The state of one permission: as last read, or as answered by the user since. */
function usePermission(read: () => Promise<DevicePermissionState>, reading: number) {
  const { data } = useAsyncData<Result>(
    async () => ({ state: await read(), reading }),
    [],
    [reading],
  );
  const [answered, setAnswered] = useState<Result | null>(null);
  const newest = answered && answered.reading >= (data?.reading ?? 0) ? answered : data;
  const state: ShownState = newest?.state ?? 'checking';
  return {
    state,
    /** Number of the reading that the state comes from. */
    reading: newest?.reading ?? 0,
    answer: (state: DevicePermissionState) => setAnswered({ state, reading }),
  };
}

export type PhonePermission = ReturnType<typeof usePermission>;

/**
 * The state of all permissions. They are read again on every return to the screen, since they may
 * have been changed in the phone's settings.
 */
export function usePhonePermissions() {
  const focusCount = useFocusCount();
  const [refreshes, refresh] = useReducer((count: number) => count + 1, 0);
  const reading = focusCount + refreshes;
  const readScreenTime = () =>
    reading === 0 ? readDevicePermission('screenTime') : recheckScreenTimePermission();

  const phone: Record<DevicePermissionKind, PhonePermission> = {
    activity: usePermission(() => readDevicePermission('activity'), reading),
    notifications: usePermission(() => readDevicePermission('notifications'), reading),
    camera: usePermission(() => readDevicePermission('camera'), reading),
    microphone: usePermission(() => readDevicePermission('microphone'), reading),
    screenTime: usePermission(readScreenTime, reading),
    batteryOptimization: usePermission(() => readDevicePermission('batteryOptimization'), reading),
    exactAlarm: usePermission(() => readDevicePermission('exactAlarm'), reading),
  };
  return { phone, refresh };
}

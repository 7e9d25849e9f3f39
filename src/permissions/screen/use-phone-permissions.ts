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

type Known = { state: DevicePermissionState; reading: number };

/** As it was last read, or as the person has answered since. */
function usePermission(read: () => Promise<DevicePermissionState>, reading: number) {
  const { data } = useAsyncData<Known>(
    async () => ({ state: await read(), reading }),
    [],
    [reading],
  );
  const [answered, setAnswered] = useState<Known | null>(null);
  const newest = answered && answered.reading >= (data?.reading ?? 0) ? answered : data;
  const state: ShownState = newest?.state ?? 'checking';
  return {
    state,
    /** Which of the readings this is, or was the newest when the person answered. */
    reading: newest?.reading ?? 0,
    answer: (given: DevicePermissionState) => setAnswered({ state: given, reading }),
  };
}

export type PhonePermission = ReturnType<typeof usePermission>;

/**
 * What the phone allows, read again whenever somebody comes back: also from its settings, where
 * they may have changed any of it.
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

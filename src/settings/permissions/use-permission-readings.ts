import { useCallback, useRef, useState } from 'react';
import { recheckScreenTimePermission } from '@/screen-time/usage-statistics';
import {
  type DevicePermissionKind,
  type DevicePermissionState,
  readDevicePermission,
} from '../device-permissions';
import { NOT_READ, type PermissionStates } from './permission-states';

async function readEvery(recheck: boolean): Promise<PermissionStates> {
  const [activity, notifications, camera, microphone, screenTime, batteryOptimization, exactAlarm] =
    await Promise.all([
      readDevicePermission('activity'),
      readDevicePermission('notifications'),
      readDevicePermission('camera'),
      readDevicePermission('microphone'),
      recheck ? recheckScreenTimePermission() : readDevicePermission('screenTime'),
      readDevicePermission('batteryOptimization'),
      readDevicePermission('exactAlarm'),
    ]);
  return {
    activity,
    notifications,
    camera,
    microphone,
    screenTime,
    batteryOptimization,
    exactAlarm,
  };
}

/** What the phone allows, as it was last read. */
export function usePermissionReadings() {
  const [states, setStates] = useState(NOT_READ);
  const newest = useRef(0);
  const answered = useRef<Partial<PermissionStates>>({});

  /** Waits for a late answer when told to recheck. False when a newer reading has overtaken it. */
  const readAll = useCallback(async (recheck = false): Promise<boolean> => {
    newest.current += 1;
    const reading = newest.current;
    answered.current = {};
    const found = await readEvery(recheck);
    if (reading !== newest.current) return false;
    setStates({ ...found, ...answered.current });
    return true;
  }, []);

  /** What the person has just answered is newer than a reading that is still under way. */
  const putAnswer = useCallback((kind: DevicePermissionKind, state: DevicePermissionState) => {
    answered.current[kind] = state;
    setStates((known) => ({ ...known, [kind]: state }));
  }, []);

  return { states, readAll, putAnswer };
}

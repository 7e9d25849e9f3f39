import { useReducer, useState } from 'react';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { useLatestTask } from '@/screen/use-latest-task';
import {
  DEVICE_PERMISSION_KINDS,
  type DevicePermissionKind,
  type DevicePermissionState,
  readDevicePermission,
} from '../device-permissions';
import { recheckScreenTimePermission } from '../screen-time-permission';

/** "checking": not read yet. */
export type ShownState = DevicePermissionState | 'checking';

const UNREAD = Object.fromEntries(
  DEVICE_PERMISSION_KINDS.map((kind) => [kind, 'checking']),
) as Record<DevicePermissionKind, ShownState>;

/**
 * The state of all permissions. They are read again on every return to the screen, since they may
 * have been changed in the phone's settings.
 */
export function usePhonePermissions() {
  const [states, setStates] = useState(UNREAD);
  const [rechecks, countRecheck] = useReducer((count: number) => count + 1, 0);
  const startReading = useLatestTask();
  const setState = (kind: DevicePermissionKind, state: DevicePermissionState) =>
    setStates((others) => ({ ...others, [kind]: state }));

  /** `recheck` waits for a usage access that Android reports late. */
  async function read({ recheck = false } = {}) {
    const signal = startReading();
    const readOne = (kind: DevicePermissionKind) =>
      recheck && kind === 'screenTime' ? recheckScreenTimePermission() : readDevicePermission(kind);
    await Promise.all(
      DEVICE_PERMISSION_KINDS.map(async (kind) => {
        const state = await readOne(kind);
        if (signal.aborted) return;
        // Android says "blocked" for this one only in the response to a request.
        const isSilent = kind === 'activity' && state === 'ask';
        setStates((known) =>
          isSilent && known[kind] === 'blocked' ? known : { ...known, [kind]: state },
        );
      }),
    );
    if (recheck && !signal.aborted) countRecheck();
  }

  const focusCount = useFocusCount();
  useAsyncData(() => read({ recheck: focusCount > 0 }), [], { refreshOn: [focusCount] });

  return { states, setState, read, rechecks };
}

export type PhonePermissions = ReturnType<typeof usePhonePermissions>;

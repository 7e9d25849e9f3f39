import { useRef, useState } from 'react';
import type { DevicePermissionKind } from '../device-permissions';

export type PermissionAction = DevicePermissionKind | 'source' | 'account';

/** One action at a time: what is started while another runs does nothing. */
export function usePermissionAction() {
  const [busy, setBusy] = useState<PermissionAction | null>(null);
  const isRunning = useRef(false);

  const run = async (action: PermissionAction, work: () => Promise<unknown>) => {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(action);
    try {
      await work();
    } finally {
      isRunning.current = false;
      setBusy(null);
    }
  };
  return { busy, run };
}

export type RunPermissionAction = ReturnType<typeof usePermissionAction>['run'];

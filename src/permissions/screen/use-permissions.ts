import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { type DevicePermissionKind, requestDevicePermission } from '../device-permissions';
import { usePhonePermissions } from './use-phone-permissions';
import { useScreenTimeSetup } from './use-screen-time-setup';
import { useStepsSource } from './use-steps-source';

type PermissionAction = DevicePermissionKind | 'source' | 'account';

/** State and actions of the permissions screen. Only one action runs at a time. */
export function usePermissions() {
  const { states, setState, ...reading } = usePhonePermissions();
  const { run, running } = useAction((_: PermissionAction, work: () => Promise<unknown>) => work());
  const steps = useStepsSource({ run, read: reading.read, activity: states.activity });
  const screenTime = useScreenTimeSetup({ run, ...reading });
  const busy = running?.[0] ?? null;

  return {
    states,
    busy,
    run,
    steps,
    screenTime,
    refresh: () => reading.read(),
    /** Opens the phone's settings if the permission is blocked, since it shows no dialog then. */
    async allow(kind: DevicePermissionKind) {
      if (states[kind] === 'blocked') {
        await system.openApplicationSettings().catch(() => setState(kind, 'unavailable'));
        return;
      }
      await run(kind, async () => {
        const result = await requestDevicePermission(kind);
        setState(kind, result);
        if (kind === 'activity' && result === 'granted') void steps.count();
      });
    },
  };
}

export type Permissions = ReturnType<typeof usePermissions>;
export type RunPermissionAction = Permissions['run'];

import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { type DevicePermissionKind, requestDevicePermission } from '../device-permissions';
import { usePhonePermissions } from './use-phone-permissions';
import { useScreenTimeSetup } from './use-screen-time-setup';
import { useStepsSource } from './use-steps-source';

type PermissionAction = DevicePermissionKind | 'source' | 'account';

/** State and actions of the permissions screen. Only one action runs at a time. */
export function usePermissions() {
  const { phone, refresh } = usePhonePermissions();
  const { run, running } = useAction((_: PermissionAction, work: () => Promise<unknown>) => work());
  const steps = useStepsSource({ run, refresh, activity: phone.activity.state });
  const screenTime = useScreenTimeSetup({ run, permission: phone.screenTime });
  const busy = running?.[0] ?? null;

  return {
    phone,
    busy,
    run,
    steps,
    screenTime,
    refresh,
    /** Opens the phone's settings if the permission is blocked, since it shows no dialog then. */
    async allow(kind: DevicePermissionKind) {
      const { state, answer } = phone[kind];
      if (state === 'blocked') {
        await system.openApplicationSettings().catch(() => answer('unavailable'));
        return;
      }
      await run(kind, async () => {
        const result = await requestDevicePermission(kind);
        answer(result);
        if (kind === 'activity' && result === 'granted') void steps.count();
      });
    },
  };
}

export type Permissions = ReturnType<typeof usePermissions>;
export type RunPermissionAction = Permissions['run'];

export function openApplicationSettings() {
  system.openApplicationSettings().catch(logFailure("opening the application's settings"));
}

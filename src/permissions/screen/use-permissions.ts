import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { type DevicePermissionKind, requestDevicePermission } from '../device-permissions';
import { usePhonePermissions } from './use-phone-permissions';
import { useScreenTimeSetup } from './use-screen-time-setup';
import { useStepsSource } from './use-steps-source';

type PermissionAction = DevicePermissionKind | 'source' | 'account';

/** Everything the phone has to allow, and the sources it connects; one change at a time. */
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
    /** The phone asks no second time; then its settings are the only way. */
    async allow(kind: DevicePermissionKind) {
      const { state, answer } = phone[kind];
      if (state === 'blocked') {
        await system.openApplicationSettings().catch(() => answer('unavailable'));
        return;
      }
      await run(kind, async () => {
        const given = await requestDevicePermission(kind);
        answer(given);
        if (kind === 'activity' && given === 'granted') void steps.count();
      });
    },
  };
}

export type Permissions = ReturnType<typeof usePermissions>;
export type RunPermissionAction = Permissions['run'];

export function openApplicationSettings() {
  system.openApplicationSettings().catch(() => undefined);
}

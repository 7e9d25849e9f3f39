import { useState } from 'react';
import { system } from '@/platform/system';
import {
  openScreenTimeAppDetails,
  openScreenTimeSettings,
  recheckScreenTimePermission,
} from '../screen-time-permission';
import type { RunPermissionAction } from './use-permissions';
import type { PhonePermission } from './use-phone-permissions';

export type ScreenTimeLaunch = Awaited<ReturnType<typeof openScreenTimeSettings>>;

type Parts = { run: RunPermissionAction; permission: PhonePermission };

export function useScreenTimeSetup({ run, permission }: Parts) {
  /** Which page opened when the person was last sent to allow it, and how much was read before. */
  const [launch, setLaunch] = useState<{ page: ScreenTimeLaunch; reading: number } | null>(null);
  const [verified, setVerified] = useState(false);
  return {
    launch: launch?.page ?? null,
    /** The permission was read since the person tried to give it. */
    checked: verified || (launch !== null && permission.reading > launch.reading),
    openSettings: () =>
      run('screenTime', async () => {
        setVerified(false);
        setLaunch({ page: await openScreenTimeSettings(), reading: permission.reading });
      }),
    openAppDetails: () =>
      run('screenTime', async () => {
        if (await openScreenTimeAppDetails()) return;
        await system.openApplicationSettings().catch(() => undefined);
      }),
    verify: () =>
      run('screenTime', async () => {
        permission.answer(await recheckScreenTimePermission());
        setVerified(true);
      }),
  };
}

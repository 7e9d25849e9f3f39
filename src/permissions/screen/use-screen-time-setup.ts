import { useState } from 'react';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';
import {
  openScreenTimeAppDetails,
  openScreenTimeSettings,
  recheckScreenTimePermission,
} from '../screen-time-permission';
import type { RunPermissionAction } from './use-permissions';
import type { PhonePermission } from './use-phone-permissions';

export type ScreenTimeLaunch = Awaited<ReturnType<typeof openScreenTimeSettings>>;

type Options = { run: RunPermissionAction; permission: PhonePermission };

export function useScreenTimeSetup({ run, permission }: Options) {
  /** The settings page that opened last, and the number of the reading before it. */
  const [launch, setLaunch] = useState<{ page: ScreenTimeLaunch; reading: number } | null>(null);
  const [verified, setVerified] = useState(false);
  return {
    launch: launch?.page ?? null,
    /** The permission was read again after the user opened the settings. */
    checked: verified || (launch !== null && permission.reading > launch.reading),
    openSettings: () =>
      run('screenTime', async () => {
        setVerified(false);
        setLaunch({ page: await openScreenTimeSettings(), reading: permission.reading });
      }),
    openAppDetails: () =>
      run('screenTime', async () => {
        if (await openScreenTimeAppDetails()) return;
        await system
          .openApplicationSettings()
          .catch(logFailure("opening the application's settings"));
      }),
    verify: () =>
      run('screenTime', async () => {
        permission.answer(await recheckScreenTimePermission());
        setVerified(true);
      }),
  };
}

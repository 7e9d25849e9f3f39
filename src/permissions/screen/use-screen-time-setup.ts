import { useState } from 'react';
import { openScreenTimeAppDetails, openScreenTimeSettings } from '../screen-time-permission';
import { openApplicationSettings } from './open-application-settings';
import type { RunPermissionAction } from './use-permissions';
import type { PhonePermissions } from './use-phone-permissions';

export type ScreenTimeLaunch = Awaited<ReturnType<typeof openScreenTimeSettings>>;

type Options = Pick<PhonePermissions, 'read' | 'rechecks'> & { run: RunPermissionAction };

export function useScreenTimeSetup({ run, read, rechecks }: Options) {
  const [launch, setLaunch] = useState<ScreenTimeLaunch | null>(null);
  /** The number of rechecks before the user opened the settings or asked for one. */
  const [before, setBefore] = useState<number | null>(null);
  return {
    launch,
    /** The permission was read again since. */
    checked: before !== null && rechecks > before,
    openSettings: () =>
      run('screenTime', async () => {
        setBefore(rechecks);
        setLaunch(await openScreenTimeSettings());
      }),
    openAppDetails: () =>
      run('screenTime', async () => {
        if (!(await openScreenTimeAppDetails())) await openApplicationSettings();
      }),
    verify: () =>
      run('screenTime', async () => {
        setBefore((known) => known ?? rechecks);
        await read({ recheck: true });
      }),
  };
}

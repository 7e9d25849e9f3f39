import { useRef, useState } from 'react';
import { system } from '@/platform/system';
import { openScreenTimeAppDetails, openScreenTimeSettings } from '@/screen-time/usage-statistics';
import type { RunPermissionAction } from './use-permission-action';

export type ScreenTimeLaunch = Awaited<ReturnType<typeof openScreenTimeSettings>>;

type Parts = { run: RunPermissionAction; readAll: (recheck: boolean) => Promise<boolean> };

export function useScreenTimeSetup({ run, readAll }: Parts) {
  /** Which page opened when the person was last sent to allow it. */
  const [launch, setLaunch] = useState<ScreenTimeLaunch | null>(null);
  /** The permission was read since the person tried to give it. */
  const [checked, setChecked] = useState(false);
  const wasTried = useRef(false);

  async function recheck() {
    if ((await readAll(true)) && wasTried.current) setChecked(true);
  }
  return {
    launch,
    checked,
    recheck,
    openSettings: () =>
      run('screenTime', async () => {
        wasTried.current = true;
        setChecked(false);
        setLaunch(await openScreenTimeSettings());
      }),
    openAppDetails: () =>
      run('screenTime', async () => {
        if (await openScreenTimeAppDetails()) return;
        await system.openApplicationSettings().catch(() => undefined);
      }),
    verify: () =>
      run('screenTime', () => {
        wasTried.current = true;
        return recheck();
      }),
  };
}

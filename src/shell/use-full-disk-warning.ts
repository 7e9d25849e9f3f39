import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { onFullDisk } from '@/platform/database/full-disk';
import { system } from '@/platform/system';

/** Each screen says that it could not save; this says why, and what helps. */
export function useFullDiskWarning() {
  useEffect(
    () =>
      onFullDisk(() => {
        const { diskFullTitle: title, diskFullBody: message } = he.startUp;
        const buttons = [{ id: 'close', label: he.common.close }];
        system.ask({ title, message, buttons }).catch(() => undefined);
      }),
    [],
  );
}

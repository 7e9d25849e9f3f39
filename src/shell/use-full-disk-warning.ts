import { useEffect } from 'react';
import { he } from '@/i18n/he';
import { useInFront } from '@/platform/app-state/use-in-front';
import { onFullDisk } from '@/platform/database/full-disk';
import { logFailure } from '@/platform/log-failure';
import { system } from '@/platform/system';

/** Opens a dialog when a write fails because the disk is full, and says what helps. */
export function useFullDiskWarning() {
  // React Native loses a dialog that is opened in the background: the next failed write reports it.
  const isInFront = useInFront();
  useEffect(() => {
    if (!isInFront) return;
    return onFullDisk(() => {
      const { diskFullTitle: title, diskFullBody: message } = he.startUp;
      const buttons = [{ id: 'close', label: he.common.close }];
      system.ask({ title, message, buttons }).catch(logFailure('showing the full disk warning'));
    });
  }, [isInFront]);
}

import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { AsyncDataState } from '@/screen/use-async-data';

/** Label and action of a refresh link. Besides reloading, it uploads the owner's own numbers. */
export function useRefreshLink(reading: Pick<AsyncDataState<unknown>, 'loading' | 'reload'>) {
  const { syncGroupSharing } = useApp();
  const { refresh, refreshingData } = he.groups;
  return {
    action: reading.loading ? refreshingData : refresh,
    onAction() {
      if (reading.loading) return;
      void syncGroupSharing();
      reading.reload();
    },
  };
}

import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { AsyncDataState } from '@/screen/use-async-data';

/** The link of a section's header that reads at once; what the owner shares follows in its turn. */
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

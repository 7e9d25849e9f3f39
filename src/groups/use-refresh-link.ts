import { useApp } from '@/shell/use-app';
import type { AsyncDataState } from '@/shell/use-async-data';

/** The link of a section's header that reads at once; what the owner shares follows in its turn. */
export function useRefreshLink(reading: Pick<AsyncDataState<unknown>, 'loading' | 'reload'>) {
  const { strings, syncGroupSharing } = useApp();
  const { refresh, refreshingData } = strings.groups;
  return {
    action: reading.loading ? refreshingData : refresh,
    onAction() {
      if (reading.loading) return;
      void syncGroupSharing();
      reading.reload();
    },
  };
}

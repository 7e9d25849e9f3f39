import { useApp } from '@/shell/use-app';
import type { AsyncDataState } from '@/shell/use-async-data';
import { Button } from '@/ui';

type Reading = Pick<AsyncDataState<unknown>, 'loading' | 'reload'>;

/** Reads the group at once; what the owner shares follows when its turn comes. */
export function RefreshButton({ reading: { loading, reload } }: { reading: Reading }) {
  const { strings, syncGroupSharing } = useApp();
  const { refresh, refreshingData } = strings.groups;
  return (
    <Button
      variant="ghost"
      fullWidth={false}
      label={loading ? refreshingData : refresh}
      loading={loading}
      onPress={() => {
        void syncGroupSharing();
        reload();
      }}
    />
  );
}

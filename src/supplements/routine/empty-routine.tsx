import { he } from '@/i18n/he';
import { StateView } from '@/ui';
import type { Routine } from './use-routine';

export function EmptyRoutine({ routine }: { routine: Routine }) {
  const { supplements } = he;
  return (
    <StateView
      state="empty"
      title={supplements.emptyTitle}
      body={supplements.emptyBody}
      actionLabel={supplements.add}
      onAction={() => routine.edit(null)}
    />
  );
}

import { useApp } from '@/shell/use-app';
import { StateView } from '@/ui';
import type { Routine } from './use-routine';

export function EmptyRoutine({ routine }: { routine: Routine }) {
  const { supplements } = useApp().strings;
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

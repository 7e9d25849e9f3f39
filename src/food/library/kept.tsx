import type { ReactNode } from 'react';
import { useApp } from '@/shell/use-app';
import type { AsyncDataState } from '@/shell/use-async-data';
import { StateView } from '@/ui';

type KeptProps<Data> = { reading: AsyncDataState<Data>; children: (data: Data) => ReactNode };

/** What somebody has of their own, or where the reading of it stands. */
export function Kept<Data>({ reading, children }: KeptProps<Data>) {
  const { common, foodLibrary, states } = useApp().strings;
  const { data, loading, reload } = reading;
  if (data) return children(data);
  if (loading) return <StateView state="loading" title={states.loadingTitle} />;
  return (
    <StateView
      state="error"
      title={foodLibrary.loadFailed}
      actionLabel={common.retry}
      onAction={reload}
    />
  );
}

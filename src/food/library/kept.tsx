import type { ReactNode } from 'react';
import { MissingData } from '@/shell/missing-data';
import { useApp } from '@/shell/use-app';
import type { AsyncDataState } from '@/shell/use-async-data';

type KeptProps<Data> = { reading: AsyncDataState<Data>; children: (data: Data) => ReactNode };

/** What somebody has of their own, or where the reading of it stands. */
export function Kept<Data>({ reading, children }: KeptProps<Data>) {
  const { loadFailed } = useApp().strings.foodLibrary;
  return reading.data ? (
    children(reading.data)
  ) : (
    <MissingData reading={reading} title={loadFailed} />
  );
}

import type { ReactNode } from 'react';
import { he } from '@/i18n/he';
import { MissingData } from '@/screen/missing-data';
import type { AsyncDataState } from '@/screen/use-async-data';

type WhenLoadedProps<Data> = { reading: AsyncDataState<Data>; children: (data: Data) => ReactNode };

/** Renders its children with the data, or the loading or error state. */
export function WhenLoaded<Data>({ reading, children }: WhenLoadedProps<Data>) {
  const { loadFailed } = he.foodLibrary;
  return reading.data ? (
    children(reading.data)
  ) : (
    <MissingData reading={reading} title={loadFailed} />
  );
}

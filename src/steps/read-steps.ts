import { firstDayToRead } from '@/store/health-samples';
import type { Store } from '@/store/types';
import type { HealthAdapter, HealthSample, ReadRange } from './types';

/** Reads the steps of some days, without those already imported before a change of time zone. */
export async function readSteps(
  store: Store,
  adapter: Pick<HealthAdapter, 'readRange'>,
  range: Pick<ReadRange, 'ownerId' | 'from' | 'to' | 'timeZone'>,
): Promise<HealthSample[]> {
  const from = await firstDayToRead(store, range);
  return adapter.readRange({ ...range, metric: 'steps', from });
}

import { lastImportInOtherZone } from '@/store/health-samples';
import type { Store } from '@/store/types';
import type { HealthAdapter, HealthSample, ReadRange } from './types';

/** What a source knows of some days, without what was walked before somebody landed here. */
export async function readSteps(
  store: Store,
  adapter: Pick<HealthAdapter, 'readRange'>,
  range: Pick<ReadRange, 'ownerId' | 'from' | 'to' | 'timeZone'>,
): Promise<HealthSample[]> {
  const since = await lastImportInOtherZone(store, { ...range, first: range.from });
  return adapter.readRange({ ...range, metric: 'steps', since });
}

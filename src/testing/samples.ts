import type { HealthSample } from '@/steps/types';
import { syncHealthSamples } from '@/store/health-samples';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';

/** Imports samples of one owner, under the owner's lock. */
export function importSamples(
  store: Store,
  samples: readonly HealthSample[],
  timeZone: string,
): Promise<number> {
  return withWorkoutOwnerLock(store, samples[0]?.ownerId ?? '', (store) =>
    syncHealthSamples(store, samples, timeZone),
  );
}

import { useCallback, useEffect, useState } from 'react';
import { resolveStepsTarget, type StepsTarget } from '@/health/steps-target';
import { getActiveGoals } from '@/store/goals';
import { getProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { loadOwnerProfile, type OwnerProfileLoad } from './owner-profile';
import { useLatest } from './use-latest';

/** The owner's profile and steps target, read again with every change of data. */
export function useOwnerData(store: Store, ownerId: string, version: number) {
  const [load, setLoad] = useState<OwnerProfileLoad | null>(null);
  const [target, setTarget] = useState<StepsTarget>(() => resolveStepsTarget([]));
  const [failedOwnerId, setFailedOwnerId] = useState<string | null>(null);
  const currentOwnerId = useLatest(ownerId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring a new profile
  useEffect(() => {
    let current = true;
    setFailedOwnerId(null);
    Promise.all([
      loadOwnerProfile(ownerId, (id) => getProfile(store, id)),
      getActiveGoals(store, ownerId),
    ]).then(
      ([loaded, goals]) => {
        if (!current) return;
        setTarget((known) => {
          const next = resolveStepsTarget(goals);
          return next.value === known.value && next.personal === known.personal ? known : next;
        });
        setLoad(loaded);
      },
      () => {
        if (current) setFailedOwnerId(ownerId);
      },
    );
    return () => {
      current = false;
    };
  }, [store, ownerId, version]);

  const reloadProfile = useCallback(async () => {
    const owner = currentOwnerId();
    const loaded = await loadOwnerProfile(owner, (id) => getProfile(store, id));
    if (currentOwnerId() !== owner) return;
    setLoad(loaded);
    setFailedOwnerId(null);
  }, [store, currentOwnerId]);

  return { load, target, profileLoadFailed: failedOwnerId === ownerId, reloadProfile };
}

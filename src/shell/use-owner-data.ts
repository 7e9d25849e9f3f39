import { useCallback, useEffect, useState } from 'react';
import { resolveStepsTarget, type StepsTarget } from '@/health/steps-target';
import { getActiveGoals } from '@/store/goals';
import { getProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { loadOwnerProfile, type OwnerProfileLoad } from './owner-profile';
import { useLatest } from './use-latest';

type OwnerData = { load: OwnerProfileLoad; target: StepsTarget };

const NO_TARGET = resolveStepsTarget([]);

async function readOwnerData(store: Store, ownerId: string): Promise<OwnerData> {
  const [load, goals] = await Promise.all([
    loadOwnerProfile(ownerId, (id) => getProfile(store, id)),
    getActiveGoals(store, ownerId),
  ]);
  return { load, target: resolveStepsTarget(goals) };
}

/** Most changes of data are not about the profile: the same one draws no screen again. */
const newest = (next: OwnerData) => (known: OwnerData | null) =>
  JSON.stringify(next) === JSON.stringify(known) ? known : next;

/** The owner's profile and steps target, read again with every change of data. */
export function useOwnerData(store: Store, ownerId: string, version: number) {
  const [data, setData] = useState<OwnerData | null>(null);
  const [failedOwnerId, setFailedOwnerId] = useState<string | null>(null);
  const currentOwnerId = useLatest(ownerId);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring a new profile
  useEffect(() => {
    let current = true;
    setFailedOwnerId(null);
    readOwnerData(store, ownerId).then(
      (read) => {
        if (current) setData(newest(read));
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
    const read = await readOwnerData(store, owner);
    if (currentOwnerId() !== owner) return;
    setData(newest(read));
    setFailedOwnerId(null);
  }, [store, currentOwnerId]);

  const own = data?.load.ownerId === ownerId ? data : null;
  return {
    load: own?.load ?? null,
    target: own?.target ?? NO_TARGET,
    profileLoadFailed: failedOwnerId === ownerId,
    reloadProfile,
  };
}

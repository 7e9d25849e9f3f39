import { dequal } from 'dequal';
import { useCallback, useEffect, useState } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { withPhoneTimeZone } from '@/profile/phone-time-zone';
import { useLatestTask } from '@/screen/use-latest-task';
import { resolveStepsTarget, type StepsTarget } from '@/steps/steps-target';
import { getActiveGoals } from '@/store/goals';
import { getProfile } from '@/store/profile';
import type { Store } from '@/store/types';
import { loadOwnerProfile, type OwnerProfileLoad } from './owner-profile';

type OwnerData = OwnerProfileLoad & { target: StepsTarget };

async function readOwnerData(store: Store, ownerId: string): Promise<OwnerData> {
  const [load, goals] = await Promise.all([
    loadOwnerProfile(ownerId, async () => {
      const profile = await getProfile(store, ownerId);
      return profile && withPhoneTimeZone(store, profile);
    }),
    getActiveGoals(store, ownerId),
  ]);
  return { ...load, target: resolveStepsTarget(goals) };
}

/** The owner's profile and steps target; reloaded with every change of data and on each return. */
export function useOwnerData(store: Store, ownerId: string, version: number) {
  const [data, setData] = useState<OwnerData | null>(null);
  const [failed, setFailed] = useState(false);
  const startTask = useLatestTask();

  const reloadProfile = useCallback(async () => {
    const signal = startTask();
    // Shows that a retry has begun, even if it fails as well.
    setFailed(false);
    try {
      const read = await readOwnerData(store, ownerId);
      // Most changes of data do not concern the profile: keeping the object avoids a render.
      if (!signal.aborted) setData((known) => (dequal(known, read) ? known : read));
    } catch (error) {
      if (!signal.aborted) setFailed(true);
      throw error;
    }
  }, [store, ownerId, startTask]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `version` triggers a reload
  useEffect(
    () => nowAndOnReturn(() => void reloadProfile().catch(logFailure('reading the profile'))),
    [reloadProfile, version],
  );

  return { data, failed, reloadProfile };
}

import { dequal } from 'dequal';
import { useCallback, useEffect, useState } from 'react';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { withPhoneTimeZone } from '@/profile/phone-time-zone';
import { resolveStepsTarget, type StepsTarget } from '@/steps/steps-target';
import { getActiveGoals } from '@/store/goals';
import { getProfile } from '@/store/profile';
import type { ProfileRow } from '@/store/tables/profile';
import type { Store } from '@/store/types';

type OwnerData = { profile: ProfileRow | null; target: StepsTarget };

async function readOwnerData(store: Store, ownerId: string): Promise<OwnerData> {
  const [profile, goals] = await Promise.all([
    getProfile(store, ownerId),
    getActiveGoals(store, ownerId),
  ]);
  return {
    profile: profile && (await withPhoneTimeZone(store, profile)),
    target: resolveStepsTarget(goals),
  };
}

/** The owner's profile and steps target, read again on each return and with every change of data. */
export function useOwnerData(store: Store, ownerId: string, version: number) {
  const [data, setData] = useState<OwnerData | null>(null);
  const [failed, setFailed] = useState(false);

  const reloadProfile = useCallback(async () => {
    const read = await readOwnerData(store, ownerId);
    // Most changes of data are not about the profile: the same one draws no screen again.
    setData((known) => (dequal(known, read) ? known : read));
    setFailed(false);
  }, [store, ownerId]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may bring a new profile
  useEffect(
    () =>
      nowAndOnReturn(() => {
        // A press on "try again" is seen, also when that fails as well.
        setFailed(false);
        reloadProfile().catch(() => setFailed(true));
      }),
    [reloadProfile, version],
  );

  return { data, failed, reloadProfile };
}

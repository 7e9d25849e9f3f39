import { useEffect, useRef } from 'react';
import { appState } from '@/platform/app-state';
import type { OwnerScope } from '@/screen/owner-scope';
import { shouldUseAndroidPhoneFallback } from './sources/phone-fallback';
import type { StepsControl } from './steps-control';
import type { HealthAdapter, HealthStatus } from './types';

export type StepsWork = OwnerScope & {
  adapter: HealthAdapter;
  healthStatus: HealthStatus | null;
  steps: StepsControl;
};

/** Imports steps and counts them live, from the phone itself where there is nothing else. */
export function useStepsWork(work: StepsWork) {
  const { ownerId, accountOwnerId, adapter, settings, healthStatus, ready, today, steps } = work;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each of these asks for a full import
  useEffect(() => {
    void steps.importSteps();
  }, [steps, ready, adapter, accountOwnerId, today]);

  // The task in the background may not have run for days.
  useEffect(
    () =>
      appState.subscribe((state) => {
        if (state === 'active') void steps.importSteps();
      }),
    [steps],
  );

  // In the phone's own settings activity may be forbidden, and allowed again.
  const isOff = healthStatus?.isLiveConnection === false;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another source counts anew
  useEffect(() => steps.followLive(ready), [steps, ready, adapter, accountOwnerId, isOff]);

  const triedPhone = useRef(false);
  const chosenSource = settings.androidStepSourceByOwner?.[ownerId];
  useEffect(() => {
    const isEligible = accountOwnerId !== null && !triedPhone.current;
    if (!shouldUseAndroidPhoneFallback(chosenSource, healthStatus, isEligible)) return;
    triedPhone.current = true;
    steps.selectAndroidStepSource('phone').catch(() => {
      triedPhone.current = false;
    });
  }, [steps, chosenSource, healthStatus, accountOwnerId]);
}

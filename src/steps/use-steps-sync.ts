import { useEffect, useRef } from 'react';
import { onReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import type { OwnerScope } from '@/screen/owner-scope';
import { shouldUseAndroidPhoneFallback } from './sources/phone-fallback';
import type { StepsControl } from './steps-control';
import type { HealthAdapter, HealthStatus } from './types';

export type StepsContext = OwnerScope & {
  adapter: HealthAdapter;
  healthStatus: HealthStatus | null;
  steps: StepsControl;
};

/**
 * Imports steps and counts them live while the application runs. Switches to the phone's own
 * recorder if Health Connect is missing.
 */
export function useStepsSync(context: StepsContext) {
  const { ownerId, isEnabled, adapter, settings, healthStatus, today, steps } = context;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each change needs a full import
  useEffect(() => {
    void steps.importSteps();
  }, [steps, isEnabled, adapter, today]);

  // Android may not have run the background task for days.
  useEffect(() => onReturn(() => void steps.importSteps()), [steps]);

  // Changes when the activity permission is revoked or granted in the phone's settings.
  const isOff = healthStatus?.isLiveConnection === false;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change restarts the count
  useEffect(() => steps.followLive(), [steps, isEnabled, adapter, isOff]);

  const hasTriedPhone = useRef(false);
  const chosenSource = settings.androidStepSourceByOwner?.[ownerId];
  useEffect(() => {
    const isEligible = isEnabled && !hasTriedPhone.current;
    if (!shouldUseAndroidPhoneFallback(chosenSource, healthStatus, isEligible)) return;
    hasTriedPhone.current = true;
    steps.selectAndroidStepSource('phone').catch((reason) => {
      logFailure("choosing the phone's step recorder")(reason);
      hasTriedPhone.current = false;
    });
  }, [steps, chosenSource, healthStatus, isEnabled]);
}

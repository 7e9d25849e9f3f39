import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { readStepsSinceWake, type StepsSinceWake } from '@/steps/steps-since-wake';

/**
 * The steps since the recorded wake-up. Null without one, or if the source has no live data. Also
 * read when the screen is focused, since a new day does not change the `version`.
 */
export function useStepsSinceWake(): StepsSinceWake | null {
  const { store, session, timeZone, version, health, healthStatus } = useApp();
  const isLive = healthStatus?.isLiveConnection === true;

  const { data, error } = useAsyncData(
    async () => (isLive ? readStepsSinceWake(store, health, session.ownerId, timeZone) : null),
    [health, isLive, timeZone],
    { refreshOn: [version, useFocusCount()] },
  );
  return error ? null : data;
}

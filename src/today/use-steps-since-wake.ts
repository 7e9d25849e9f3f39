import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { readStepsSinceWake, type StepsSinceWake } from '@/steps/steps-since-wake';

/**
 * Null when nobody recorded the wake, or the source cannot tell. A day begins without other news.
 */
export function useStepsSinceWake(): StepsSinceWake | null {
  const { store, session, timeZone, version, health, healthStatus } = useApp();
  const isLive = healthStatus?.isLiveConnection === true;

  const { data, error } = useAsyncData(
    async () => (isLive ? readStepsSinceWake(store, health, session.ownerId, timeZone) : null),
    [health, isLive, timeZone],
    [version, useFocusCount()],
  );
  return error ? null : data;
}

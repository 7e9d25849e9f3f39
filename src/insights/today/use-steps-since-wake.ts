import { readStepsSinceWake } from '@/health/steps-since-wake';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';

/** Null when nobody recorded the wake, or the source cannot tell. */
export function useStepsSinceWake(): number | null {
  const { store, session, timeZone, version, health, healthStatus } = useApp();
  const { ownerId, isDemo } = session;
  const isLive = !isDemo && healthStatus?.isLiveConnection === true;

  const { data, error } = useAsyncData(
    async () => (isLive ? readStepsSinceWake(store, health, ownerId, timeZone) : null),
    [health, isLive, timeZone],
    [version],
  );
  return error ? null : (data?.count ?? null);
}

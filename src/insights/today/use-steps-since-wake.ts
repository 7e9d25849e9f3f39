import { readStepsSinceWake } from '@/health/steps-since-wake';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';

/** Null when nobody recorded the wake, or the source cannot tell. */
export function useStepsSinceWake(): number | null {
  const { store, session, timeZone, version, health, healthStatus } = useApp();
  const { ownerId, isDemo } = session;
  const isLive = !isDemo && healthStatus?.isLiveConnection === true;

  const { data } = useAsyncData(
    async () => {
      if (!isLive) return null;
      const steps = await readStepsSinceWake(store, health, ownerId, timeZone).catch(() => null);
      return steps?.count ?? null;
    },
    [health, isLive],
    [version, timeZone],
  );
  return data;
}

import { HOUR_MS } from '@/platform/time-units';
import { activityDateKeyOf, activityDayStart, readActivityDayBoundary } from '@/sleep/activity-day';
import type { Store } from '@/store/types';
import type { HealthAdapter } from './types';

/** An earlier wake belongs to another day. */
const LONGEST_DAY_MS = 36 * HOUR_MS;

export type StepsSinceWake = {
  count: number;
  startAt: string;
  /** Always true: the usual wake time is no basis for a count. */
  observedWake: true;
};

export async function readStepsSinceWake(
  store: Store,
  adapter: Pick<HealthAdapter, 'readStepsWindow'>,
  ownerId: string,
  timeZone: string,
  end = new Date(),
): Promise<StepsSinceWake | null> {
  const boundary = await readActivityDayBoundary(store, ownerId, timeZone, end);
  const day = activityDateKeyOf(end, timeZone, boundary);
  const wake = activityDayStart(day, timeZone, boundary);
  if (!wake?.observed) return null;

  const start = wake.instant;
  const awakeMs = end.getTime() - start.getTime();
  if (awakeMs <= 0 || awakeMs > LONGEST_DAY_MS) return null;

  const steps = await adapter.readStepsWindow({ ownerId, timeZone, start, end });
  if (steps === null || !Number.isFinite(steps) || steps < 0) return null;
  return { count: Math.round(steps), startAt: start.toISOString(), observedWake: true };
}

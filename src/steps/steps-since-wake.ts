import { activityDateKeyOf, activityDayStart, readActivityDayBoundary } from '@/sleep/activity-day';
import type { Store } from '@/store/types';
import type { HealthAdapter } from './types';

/** Longer ago than this, the wake of another day was taken for today's. */
const LONGEST_DAY_MS = 36 * 3_600_000;

export type StepsSinceWake = {
  count: number;
  startAt: string;
  /** Only a recorded wake starts such a count, never the usual time of waking. */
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

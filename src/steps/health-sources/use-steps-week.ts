import { DAY_MS, MINUTE_MS } from '@/platform/time-units';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getManualActivities } from '@/store/activities';
import { findManualDeviceOverlaps } from '@/store/daily-steps';
import { weekDays } from '@/store/days';
import { type DailyStepsEntry, getDailySteps } from '@/store/health-samples';
import type { ManualActivityRow } from '@/store/tables/workouts';
import type { Store } from '@/store/types';

/** A sample covers some hours or a whole day. */
const LONGEST_SAMPLE_MS = DAY_MS;

export type StepsWeek = {
  today: DailyStepsEntry | null;
  /** Number of samples that were left out as duplicates. */
  skipped: number;
  /** An activity was entered by hand while a source counted steps. */
  hasOverlap: boolean;
};

type Activity = Pick<ManualActivityRow, 'startAt' | 'durationMinutes'>;

/** Whether steps were counted during one of these activities. */
async function overlapsSteps(store: Store, ownerId: string, activities: readonly Activity[]) {
  for (const activity of activities) {
    const start = Date.parse(activity.startAt);
    const rows = await store.all('health_sample', {
      where: { ownerId, metric: 'steps' },
      between: {
        column: 'startAt',
        from: new Date(start - LONGEST_SAMPLE_MS).toISOString(),
        to: new Date(start + activity.durationMinutes * MINUTE_MS).toISOString(),
      },
    });
    const counted = rows
      .filter(({ value }) => value > 0)
      .map(({ sourceKind: kind, ...row }) => ({ ...row, source: { kind } }));
    if (findManualDeviceOverlaps([activity], counted).length > 0) return true;
  }
  return false;
}

/** The steps since Sunday, by source; null while loading. */
export function useStepsWeek(): StepsWeek | null {
  const { store, session, today, timeZone, version } = useApp();
  const { ownerId } = session;
  const { data } = useAsyncData(
    async () => {
      const week = weekDays(today);
      const [first = today] = week;
      const [counted, ...byHand] = await Promise.all([
        getDailySteps(store, ownerId, first, week.at(-1) ?? today, timeZone),
        ...week.map((day) => getManualActivities(store, ownerId, day, timeZone)),
      ]);
      return {
        today: counted.get(today) ?? null,
        skipped: [...counted.values()].reduce((sum, { skipped }) => sum + skipped, 0),
        hasOverlap: await overlapsSteps(store, ownerId, byHand.flat()),
      };
    },
    [today, timeZone],
    { refreshOn: [version] },
  );
  return data;
}

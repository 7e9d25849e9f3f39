import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { getManualActivities } from '@/store/activities';
import { weekDays } from '@/store/days';
import { type DailyStepsEntry, getDailySteps } from '@/store/health-samples';

export type StepsWeek = {
  today: DailyStepsEntry | null;
  /** Readings that did not count. */
  skipped: number;
  /** On some day the person wrote down by hand what a source was counting as well. */
  isWrittenTwice: boolean;
};

/** What the sources of steps have told since Sunday; null before it was read. */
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
        isWrittenTwice: week.some((day, index) => counted.has(day) && byHand[index]?.length),
      };
    },
    [today, timeZone],
    [version],
  );
  return data;
}

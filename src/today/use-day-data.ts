import { useContext } from 'react';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { FirstDayContext } from './first-day';
import { type DayData, readDay } from './read-day';

/** Today's data, starting with what `FirstDayProvider` has loaded. */
export function useDayData() {
  const app = useApp();
  const { today, version, stepsTarget, plannedWorkoutId } = app;
  const first = useContext(FirstDayContext);
  const isOutdated = first?.today !== today || first.version !== version;
  return useAsyncData<DayData>(() => readDay(app), [today], {
    refreshOn: [version, stepsTarget, plannedWorkoutId],
    initialData: isOutdated ? null : first.day,
  });
}

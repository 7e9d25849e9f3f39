import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { type DayData, readDay } from './read-day';

/** What the record tells about the day. Scoring writes plans that are missing, so no refresh here. */
export function useDayData() {
  const { store, session, today, timeZone, version, stepsTarget, plannedWorkoutId } = useApp();
  const { ownerId } = session;
  const workoutId = plannedWorkoutId;
  return useAsyncData<DayData>(
    () => readDay(store, { ownerId, today, timeZone, stepsTarget, workoutId }),
    [today],
    [version, stepsTarget, plannedWorkoutId],
  );
}

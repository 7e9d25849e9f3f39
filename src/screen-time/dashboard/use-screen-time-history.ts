import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { useVisit } from '@/shell/use-visit';
import { getScreenTimeHistory } from '../screen-time-day';

/**
 * Read whenever somebody comes to look, also from the phone's settings, where they may just have
 * allowed it.
 */
export function useScreenTimeHistory(days: number) {
  const { today, timeZone } = useApp();
  return useAsyncData(
    () => getScreenTimeHistory(today, days, timeZone),
    [today, timeZone, days],
    [useVisit()],
  );
}

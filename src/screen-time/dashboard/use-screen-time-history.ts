import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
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
    [useFocusCount()],
  );
}

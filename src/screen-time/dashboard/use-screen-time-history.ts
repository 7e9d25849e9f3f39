import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { getScreenTimeHistory } from '../screen-time-day';

/** Reads again on every return to the screen: the permission may just have been granted. */
export function useScreenTimeHistory(days: number) {
  const { today, timeZone } = useApp();
  return useAsyncData(() => getScreenTimeHistory(today, days, timeZone), [today, timeZone, days], {
    refreshOn: [useFocusCount()],
  });
}

import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { getScreenTimeDay } from '@/screen-time/screen-time-day';

/** Today's screen time, read again whenever the screen is focused. */
export function useScreenTime() {
  const { today, timeZone } = useApp();
  const { data, error, loading } = useAsyncData(
    () => getScreenTimeDay(today, timeZone),
    [today, timeZone],
    { refreshOn: [useFocusCount()] },
  );
  return { day: error ? null : data, reading: loading };
}

import { formatClock } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { minuteOfDayInZone } from '@/store/days';
import { formatScreenTimeDuration } from '../format-duration';

/** Durations and times of day, as this section writes them. */
export function useWording() {
  const { strings, timeZone } = useApp();
  return {
    duration: (minutes: number) => formatScreenTimeDuration(minutes, strings.screenTime),
    time: (ms: number) => formatClock(minuteOfDayInZone(new Date(ms), timeZone)),
  };
}

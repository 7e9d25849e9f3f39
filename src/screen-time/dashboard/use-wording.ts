import { formatClock, formatDuration } from '@/i18n/format';
import { useApp } from '@/screen/use-app';
import { minuteOfDayInZone } from '@/store/days';

/** Durations and times of day, as this section writes them. */
export function useWording() {
  const { timeZone } = useApp();
  return {
    duration: (minutes: number) => formatDuration(minutes),
    time: (ms: number) => formatClock(minuteOfDayInZone(new Date(ms), timeZone)),
  };
}

import { MINUTE_MS } from '@/platform/time-units';
import { startOfZonedDay } from '@/store/days';
import { plannedNight } from '@/testing/sample-nights';
import type { LivedDay } from './days';

/** A night from about 23:00 until shortly before breakfast, measured and listened to throughout. */
export function nightOf(day: LivedDay) {
  const random = day.random('night');
  const minuteFrom = (earliest: number, spread: number) => earliest + Math.floor(spread * random());
  const bedtime = -minuteFrom(15, 50);
  const midnight = startOfZonedDay(day.date, day.timeZone).getTime();
  const wakesAt = Date.parse(day.at(6, minuteFrom(15, 40)));
  const minutes = (wakesAt - midnight) / MINUTE_MS - bedtime;
  const snoresFrom = minuteFrom(60, 60);
  return plannedNight(
    {
      bedtime,
      minutes,
      sleeper: {
        fallsAsleepAfter: minuteFrom(7, 18),
        wakesAt: [minuteFrom(150, 180)],
        inCycles: true,
      },
      snoring: [{ during: [snoresFrom, snoresFrom + minuteFrom(8, 30)], every: 4, seconds: 14 }],
      recorded: [[0, minutes]],
      breathing: [60, 200],
      heard: 'complete',
    },
    day.date,
    day,
    minuteFrom(1, 1000),
  );
}

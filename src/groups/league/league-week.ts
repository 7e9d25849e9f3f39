import { addDays, type DateKey, diffDays, startOfWeek } from '@/store/days';

/** A day of the week that the league shows: until the third day, that is the week before. */
export function leagueWeekAnchor(day: DateKey, minimumDays = 3): DateKey {
  const sunday = startOfWeek(day);
  return diffDays(sunday, day) + 1 >= minimumDays ? day : addDays(sunday, -1);
}

import { addDays, type DateKey, diffDays, startOfWeek } from '@/store/days';

/** Early in a week there is too little to show: the week before is shown instead. */
export function leagueWeekAnchor(day: DateKey, minimumDays = 3): DateKey {
  const sunday = startOfWeek(day);
  return diffDays(sunday, day) + 1 >= minimumDays ? day : addDays(sunday, -1);
}

import { addDays, type DateKey, diffDays, startOfWeek } from '@/store/days';

const FEWEST_DAYS = 4;

/** Early in a week there is too little to show: the week before is shown instead. */
export function leagueWeekAnchor(day: DateKey): DateKey {
  const sunday = startOfWeek(day);
  return diffDays(sunday, day) + 1 >= FEWEST_DAYS ? day : addDays(sunday, -1);
}

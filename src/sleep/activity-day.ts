import { MINUTE_MS } from '@/platform/time-units';
import {
  addDays,
  type DateKey,
  dateKeyOf,
  minuteOfDayInZone,
  timezoneOffsetMs,
} from '@/store/days';
import type { Store } from '@/store/types';

type Wake = { date: DateKey; wokeAt: string };

/** Activity days begin at the morning's wake-up instead of at midnight. */
export type ActivityDayBoundary = {
  /** Median wake time in minutes after midnight, for days without a recorded wake. */
  wakeMinute: number | null;
  /** Newest first. */
  wakes: Wake[];
};

const NIGHTS_TO_LEARN_FROM = 14;
const DAYS_TO_LOOK_BACK = 45;
const DAY_MINUTES = 1440;

export async function readActivityDayBoundary(
  store: Store,
  ownerId: string,
  zone: string,
  now = new Date(),
): Promise<ActivityDayBoundary> {
  const today = dateKeyOf(now, zone);
  const nights = await store.all('sleep_night', {
    where: { ownerId },
    between: { column: 'date', from: addDays(today, -DAYS_TO_LOOK_BACK), to: addDays(today, 1) },
    orderBy: { column: 'date', direction: 'desc' },
    limit: NIGHTS_TO_LEARN_FROM,
    columns: ['date', 'asleepAt', 'wokeAt', 'source', 'timezone'],
  });
  // A badly measured night has no `asleepAt`. Nor may one entered by hand, which counts all the same.
  const isTrustworthy = ({ asleepAt, source }: (typeof nights)[number]) =>
    asleepAt !== null || source === 'manual';
  return learnWakeBoundary(nights.filter(isTrustworthy), zone);
}

/** The median of clock minutes that may lie on both sides of midnight. */
function medianMinute(minutes: readonly number[]): number | null {
  const [newest] = minutes;
  if (newest === undefined) return null;
  const half = DAY_MINUTES / 2;
  const sorted = minutes
    .map((minute) => newest + ((minute - newest + half + DAY_MINUTES) % DAY_MINUTES) - half)
    .sort((a, b) => a - b);
  const middle = sorted.slice(Math.ceil(sorted.length / 2) - 1, Math.floor(sorted.length / 2) + 1);
  const median = Math.round(middle.reduce((sum, minute) => sum + minute, 0) / middle.length);
  return (median + DAY_MINUTES) % DAY_MINUTES;
}

/**
 * Expects the newest night first. Each wake time is read by the clock of the zone where the night was
 * slept: after a flight east, the day would otherwise begin at noon. `zone` is for nights without one.
 */
export function learnWakeBoundary(
  nights: readonly { date: DateKey; wokeAt: string | null; timezone: string }[],
  zone: string,
): ActivityDayBoundary {
  const known = nights.flatMap(({ date, wokeAt, timezone }) =>
    wokeAt && Number.isFinite(Date.parse(wokeAt)) ? [{ date, wokeAt, timezone }] : [],
  );
  const minutes = known.map(({ wokeAt, timezone }) =>
    minuteOfDayInZone(new Date(wokeAt), timezone || zone),
  );
  const wakes = known.map(({ date, wokeAt }) => ({ date, wokeAt }));
  return { wakeMinute: medianMinute(minutes), wakes };
}

function recordedWake({ wakes }: ActivityDayBoundary, day: DateKey): Date | null {
  const wake = wakes.find(({ date }) => date === day);
  return wake ? new Date(wake.wokeAt) : null;
}

/** The activity day of an instant: until the wake-up it is still the day before. */
export function activityDateKeyOf(
  instant: Date,
  zone: string,
  boundary: ActivityDayBoundary,
): DateKey {
  const day = dateKeyOf(instant, zone);
  const wake = recordedWake(boundary, day);
  const isBeforeWake = wake
    ? instant < wake
    : boundary.wakeMinute !== null && minuteOfDayInZone(instant, zone) < boundary.wakeMinute;
  return isBeforeWake ? addDays(day, -1) : day;
}

type ActivityDayStart = {
  instant: Date;
  /** False if derived from the median wake time. */
  observed: boolean;
};

export function activityDayStart(
  day: DateKey,
  zone: string,
  boundary: ActivityDayBoundary,
): ActivityDayStart | null {
  const wake = recordedWake(boundary, day);
  if (wake) return { instant: wake, observed: true };
  if (boundary.wakeMinute === null) return null;
  const wall = Date.parse(`${day}T00:00:00Z`) + boundary.wakeMinute * MINUTE_MS;
  const candidate = new Date(wall - timezoneOffsetMs(new Date(wall), zone));
  // The zone's offset may change between the two instants; the later lookup is right.
  return { instant: new Date(wall - timezoneOffsetMs(candidate, zone)), observed: false };
}

import { DAY_MS } from '@/platform/time-units';

export const DEFAULT_TIMEZONE = 'Asia/Jerusalem';

/** Whether this JavaScript engine knows the time zone. */
export function isTimeZone(timeZone: string): boolean {
  try {
    new Intl.DateTimeFormat('en-US', { timeZone });
    return true;
  } catch {
    return false;
  }
}

// Cached, since creating a formatter is far slower than using one.
const clocks = new Map<string, Intl.DateTimeFormat>();

/** The phone's time zone, or the default one if the engine does not know it. */
export function timeZoneOfPhone(): string {
  const zone = new Intl.DateTimeFormat().resolvedOptions().timeZone;
  return clocks.has(zone) || isTimeZone(zone) ? zone : DEFAULT_TIMEZONE;
}

function clockOf(zone: string): Intl.DateTimeFormat {
  const known = clocks.get(zone);
  if (known) return known;
  const clock = new Intl.DateTimeFormat('en-US', {
    timeZone: zone,
    hourCycle: 'h23',
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    hour: '2-digit',
    minute: '2-digit',
    second: '2-digit',
  });
  clocks.set(zone, clock);
  return clock;
}

function wallClock(instant: Date, zone: string) {
  const wall = { year: 0, month: 0, day: 0, hour: 0, minute: 0, second: 0 };
  for (const part of clockOf(zone).formatToParts(instant)) {
    if (part.type in wall) wall[part.type as keyof typeof wall] = Number(part.value);
  }
  // Some engines write midnight as 24 even on a 23-hour clock.
  if (wall.hour === 24) wall.hour = 0;
  return wall;
}

function exactOffsetMs(ms: number, zone: string): number {
  const wall = wallClock(new Date(ms), zone);
  const asUtc = Date.UTC(wall.year, wall.month - 1, wall.day, wall.hour, wall.minute, wall.second);
  return asUtc - Math.floor(ms / 1000) * 1000;
}

// Cached by zone and day, since formatting is slow on phones and a month of steps needs hundreds.
const midnightOffsets = new Map<string, number>();

function midnightOffsetMs(utcDay: number, zone: string): number {
  const key = `${zone} ${utcDay}`;
  const offset = midnightOffsets.get(key) ?? exactOffsetMs(utcDay * DAY_MS, zone);
  midnightOffsets.set(key, offset);
  return offset;
}

/** The zone's offset from UTC at that instant, positive in the east. */
export function timezoneOffsetMs(instant: Date, zone = DEFAULT_TIMEZONE): number {
  const utcDay = Math.floor(instant.getTime() / DAY_MS);
  const offset = midnightOffsetMs(utcDay, zone);
  const clocksMove = offset !== midnightOffsetMs(utcDay + 1, zone);
  return clocksMove ? exactOffsetMs(instant.getTime(), zone) : offset;
}

export function minuteOfDayInZone(instant: Date, zone = DEFAULT_TIMEZONE): number {
  const wall = new Date(instant.getTime() + timezoneOffsetMs(instant, zone));
  return wall.getUTCHours() * 60 + wall.getUTCMinutes();
}

/**
 * The minute of the day in the phone's time zone. Not from `Date`, which keeps the zone in which the
 * application was started.
 */
export const phoneMinuteOf = (instant: Date) => minuteOfDayInZone(instant, timeZoneOfPhone());

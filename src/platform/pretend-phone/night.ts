import { MINUTE_MS } from '@/platform/time-units';
import { ringing } from './alarm-ring';
import { clock } from './clock';
import { untilIdle } from './idle';
import { motion, type Turn } from './motion';
import { deliverDue } from './notifications/delivery';
import { read } from './notifications/state';

const CYCLE_MINUTES = 90;

/** Seconds of movement in each minute of a night. */
const courses = {
  /** Asleep after twelve minutes, with movement at the end of each sleep cycle. */
  calm(minute: number) {
    if (minute < 12) return 8;
    const cycle = minute % CYCLE_MINUTES;
    if (cycle > 86) return 10;
    return cycle > 64 && minute % 5 === 0 ? 4 : 0;
  },
  /** Awake for a while in each sleep cycle. */
  restless(minute: number) {
    if (minute < 35) return 9;
    const cycle = minute % CYCLE_MINUTES;
    return cycle > 70 ? 12 : minute % 6 === 0 ? 5 : 0;
  },
  /** The phone lies on a table, and feels nothing. */
  still: () => 0,
} satisfies Record<string, (minute: number) => number>;

type NightCourse = keyof typeof courses;

export function turnsOf(course: NightCourse, start: number, minutes: number): Turn[] {
  return Array.from({ length: minutes }, (_, minute) => ({
    at: start + minute * MINUTE_MS,
    seconds: courses[course](minute),
    strength: 0.1,
  })).filter(({ seconds }) => seconds > 0);
}

type Night = {
  hours?: number;
  course?: NightCourse;
  /** 480 sleeps eight hours in a minute. Without it, the night passes as fast as the page keeps up. */
  speed?: number;
};

/** The application hears at most this much of a recording at once. */
const LONGEST_LEAP_MS = 5 * MINUTE_MS;
/** Before an alarm the application looks for a good moment to ring, minute by minute. */
const WAKING_MS = 60 * MINUTE_MS;
const WAKING_LEAP_MS = MINUTE_MS / 2;

/** How far the clock may go on at once. An alarm is due at the end of a leap, never within one. */
function longestLeap(): number {
  const untilAlarm = Math.min(...read().scheduled.map(({ dueAt }) => dueAt)) - Date.now();
  return untilAlarm > WAKING_MS
    ? Math.min(LONGEST_LEAP_MS, untilAlarm - WAKING_MS)
    : Math.min(WAKING_LEAP_MS, untilAlarm);
}

/** The pause between two leaps of a night that is watched, so that the page draws after each. */
const WATCHED_PAUSE_MS = 25;

/** What the sleeper does. The application lives through the night as it would by itself. */
export const night = {
  courses: () => Object.keys(courses) as NightCourse[],

  /**
   * From now on, until the phone rings or the hours are over. The clock waits for the page after each
   * leap, so a night has the same course on every machine.
   */
  async sleep({ hours = 8, course = 'calm', speed = Number.POSITIVE_INFINITY }: Night = {}) {
    const start = Date.now();
    const end = start + hours * 60 * MINUTE_MS;
    motion.turn(...turnsOf(course, start, hours * 60));
    const pauseMs = Number.isFinite(speed) ? WATCHED_PAUSE_MS : undefined;
    let leaptAt = performance.now();
    await untilIdle(pauseMs);
    while (Date.now() < end && !ringing()) {
      const sinceLeap = performance.now() - leaptAt;
      leaptAt += sinceLeap;
      // The clock itself went on as well.
      const due = Math.floor((speed - 1) * sinceLeap);
      clock.pass(Math.min(due, longestLeap(), end - Date.now()));
      deliverDue();
      await untilIdle(pauseMs);
    }
    motion.cancelUpcoming();
    return { wokenByAlarm: ringing() !== null };
  },
};

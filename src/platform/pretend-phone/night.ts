import { ringing } from './alarm-ring';
import { clock } from './clock';
import { motion, type Turn } from './motion';
import { keepTime } from './notifications/delivery';

const MINUTE_MS = 60_000;
const CYCLE_MINUTES = 90;

/** How somebody moves in the minute of a night, in seconds of turning over; 0 is lying still. */
const courses = {
  /** Falls asleep within a quarter of an hour, and stirs at the end of each cycle. */
  calm(minute: number) {
    if (minute < 12) return 8;
    const cycle = minute % CYCLE_MINUTES;
    if (cycle > 86) return 10;
    return cycle > 64 && minute % 5 === 0 ? 4 : 0;
  },
  /** Lies awake for a while in each cycle. */
  restless(minute: number) {
    if (minute < 35) return 9;
    const cycle = minute % CYCLE_MINUTES;
    return cycle > 70 ? 12 : minute % 6 === 0 ? 5 : 0;
  },
  /** The phone lies on the table instead. */
  still: () => 0,
} satisfies Record<string, (minute: number) => number>;

export type NightCourse = keyof typeof courses;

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
  /** 480 sleeps eight hours in a minute. */
  speed?: number;
};

/** What the sleeper does. The application lives through the night as it would by itself. */
export const night = {
  courses: () => Object.keys(courses) as NightCourse[],

  /** From now on, until the phone rings or the hours are over. */
  async sleep({ hours = 8, course = 'calm', speed = 1 }: Night = {}) {
    const start = Date.now();
    const end = start + hours * 60 * MINUTE_MS;
    motion.turn(...turnsOf(course, start, hours * 60));
    if (speed !== 1) clock.run(speed);
    await new Promise<void>((resolve) => {
      const look = () => {
        keepTime();
        if (Date.now() < end && !ringing()) return;
        clearInterval(looking);
        resolve();
      };
      const looking = setInterval(look, speed === 1 ? 1000 : 10);
    });
    if (speed !== 1) clock.run(1);
    motion.endComing();
    return { wokenByAlarm: ringing() !== null };
  },
};

import { ringing } from './alarm-ring';
import { clock } from './clock';
import { motion, type Turn } from './motion';
import { deliverDue } from './notifications/delivery';

const MINUTE_MS = 60_000;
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
  /** 480 takes a minute for eight hours. */
  speed?: number;
};

/** Plays a night of sleep, with the clock running as fast as asked. */
export const night = {
  courses: () => Object.keys(courses) as NightCourse[],

  /** Resolves when an alarm rings, or after the given hours. */
  async sleep({ hours = 8, course = 'calm', speed = 1 }: Night = {}) {
    const start = Date.now();
    const end = start + hours * 60 * MINUTE_MS;
    motion.turn(...turnsOf(course, start, hours * 60));
    if (speed !== 1) clock.run(speed);
    await new Promise<void>((resolve) => {
      const check = () => {
        deliverDue();
        if (Date.now() < end && !ringing()) return;
        clearInterval(checking);
        resolve();
      };
      const checking = setInterval(check, speed === 1 ? 1000 : 10);
    });
    if (speed !== 1) clock.run(1);
    motion.cancelUpcoming();
    return { wokenByAlarm: ringing() !== null };
  },
};

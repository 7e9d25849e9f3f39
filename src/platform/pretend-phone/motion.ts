import { z } from 'zod';
import type { Acceleration, Accelerometer } from '../accelerometer/types';
import { has } from './equipment';
import { persistentState } from './persistent-state';

const LYING_STILL: Acceleration = { x: 0, y: 0, z: 1 };

/** The accelerometer's reading during a period, in ms. The last one may have no end yet. */
const movement = z.object({
  from: z.number(),
  to: z.number().nullable(),
  reading: z.object({ x: z.number(), y: z.number(), z: z.number() }),
});
type Movement = z.infer<typeof movement>;

const stored = persistentState('motion', z.array(movement), []);

const isOver = ({ to }: Movement, now: number) => to !== null && to <= now;

function readingNow(): Acceleration {
  const now = Date.now();
  const current = stored.get().findLast((one) => one.from <= now && !isOver(one, now));
  return current?.reading ?? LYING_STILL;
}

export const accelerometerService: Accelerometer = {
  isAvailable: async () => has('accelerometer'),
  subscribe(listener) {
    const timer = setInterval(() => listener(readingNow()), 250);
    return () => clearInterval(timer);
  },
};

/** The movements between two instants, with their strength in g. */
export const movementsBetween = (start: number, end: number) =>
  stored
    .get()
    .filter((one) => one.from < end && !isOver(one, start))
    .map(({ from, to, reading: { x, y, z } }) => ({
      from: Math.max(from, start),
      to: Math.min(to ?? end, end),
      strength: Math.abs(Math.hypot(x, y, z) - 1),
    }));

function endedNow(): Movement[] {
  const now = Date.now();
  return stored
    .get()
    .map((one) => (one.from <= now && !isOver(one, now) ? { ...one, to: now } : one));
}

export type Turn = { at: number; seconds: number; strength: number };

/** Moves the phone. The accelerometer and the night module both measure it. */
export const motion = {
  /** Sets the accelerometer's reading from now on. */
  feel: (reading: Acceleration) =>
    stored.set([...endedNow(), { from: Date.now(), to: null, reading }]),
  lieStill: () => stored.set(endedNow()),
  /** Adds movements in bed. More than 0.4 g counts as a phone that is picked up. */
  turn: (...turns: readonly Turn[]) =>
    stored.set([
      ...stored.get(),
      ...turns.map(({ at, seconds, strength }) => ({
        from: at,
        to: at + seconds * 1000,
        reading: { x: 0, y: 0, z: 1 + strength },
      })),
    ]),
  /** Removes the movements that were planned for later. */
  cancelUpcoming: () => stored.set(stored.get().filter(({ from }) => from <= Date.now())),
  forget: () => stored.set([]),
};

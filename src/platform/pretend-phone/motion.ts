import { z } from 'zod';
import type { Acceleration, Accelerometer } from '../accelerometer/types';
import { has } from './equipment';
import { keep } from './keep';

const LYING_STILL: Acceleration = { x: 0, y: 0, z: 1 };

/** How the phone was held or moved for a while; the last of them may go on. Times are in ms. */
const movement = z.object({
  from: z.number(),
  to: z.number().nullable(),
  reading: z.object({ x: z.number(), y: z.number(), z: z.number() }),
});
type Movement = z.infer<typeof movement>;

const kept = keep('motion', z.array(movement), []);

const isOver = ({ to }: Movement, now: number) => to !== null && to <= now;

function readingNow(): Acceleration {
  const now = Date.now();
  const felt = kept.get().findLast((one) => one.from <= now && !isOver(one, now));
  return felt?.reading ?? LYING_STILL;
}

export const accelerometerService: Accelerometer = {
  isAvailable: async () => has('accelerometer'),
  subscribe(listener) {
    const timer = setInterval(() => listener(readingNow()), 250);
    return () => clearInterval(timer);
  },
};

/** How strongly the phone was moved, in g, wherever that touches the time between. */
export const movementsBetween = (start: number, end: number) =>
  kept
    .get()
    .filter((one) => one.from < end && !isOver(one, start))
    .map(({ from, to, reading: { x, y, z } }) => ({
      from: Math.max(from, start),
      to: Math.min(to ?? end, end),
      strength: Math.abs(Math.hypot(x, y, z) - 1),
    }));

function endedNow(): Movement[] {
  const now = Date.now();
  return kept
    .get()
    .map((one) => (one.from <= now && !isOver(one, now) ? { ...one, to: now } : one));
}

export type Turn = { at: number; seconds: number; strength: number };

/** What the phone goes through, whoever measures it. */
export const motion = {
  /** From now on. */
  feel: (reading: Acceleration) =>
    kept.set([...endedNow(), { from: Date.now(), to: null, reading }]),
  lieStill: () => kept.set(endedNow()),
  /** The sleeper turns, now or at another time; more than 0.4 g is a hand's, not a mattress's. */
  turn: (...turns: readonly Turn[]) =>
    kept.set([
      ...kept.get(),
      ...turns.map(({ at, seconds, strength }) => ({
        from: at,
        to: at + seconds * 1000,
        reading: { x: 0, y: 0, z: 1 + strength },
      })),
    ]),
  /** Whoever is woken no longer turns as a sleeper would have. */
  endComing: () => kept.set(kept.get().filter(({ from }) => from <= Date.now())),
  forget: () => kept.set([]),
};

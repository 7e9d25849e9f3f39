import { z } from 'zod';
import { keep } from './keep';
import { pastDays } from './past-days';

/** Steps taken at one moment, in milliseconds. */
const walk = z.object({ at: z.number(), count: z.number() });

/** Someone who walks to work, so that a first look finds more than empty charts. */
const ordinaryMonth = () =>
  pastDays((at, day) => [
    { at: at(8), count: 1900 + ((day * 370) % 900) },
    { at: at(13), count: 700 + ((day * 810) % 2100) },
    { at: at(18), count: 2300 + ((day * 530) % 2600) },
  ]);

const kept = keep('steps', z.array(walk), ordinaryMonth());

/** Steps between two instants; the end is not included, nor is what has not happened yet. */
export function stepsBetween(start: number, end: number): number {
  const now = Date.now();
  return kept
    .get()
    .filter(({ at }) => at >= start && at < end && at <= now)
    .reduce((sum, { count }) => sum + count, 0);
}

/** What the person walks, whoever counts it. */
export const steps = {
  walk: (count: number, at = new Date()) => kept.set([...kept.get(), { at: at.getTime(), count }]),
  forget: () => kept.set([]),
};

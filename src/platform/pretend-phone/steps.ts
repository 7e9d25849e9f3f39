import { z } from 'zod';
import { timeZoneOfPhone } from '../zone-clock';
import { localDay } from './calendar';
import { pastDays } from './past-days';
import { persistentState } from './persistent-state';

/** A number of steps at an instant, in ms, and in the time zone in which the phone was. */
const walk = z.object({ at: z.number(), count: z.number(), timeZone: z.string().optional() });

/** Sample data for the last 30 days, so that the charts are not empty. */
const sampleMonth = () =>
  pastDays((at, day) => [
    { at: at(8), count: 1900 + ((day * 370) % 900) },
    { at: at(13), count: 700 + ((day * 810) % 2100) },
    { at: at(18), count: 2300 + ((day * 530) % 2600) },
  ]);

const stored = persistentState('steps', z.array(walk), sampleMonth());

/** Steps between two instants, without the end and without the future. */
export function stepsBetween(start: number, end: number): number {
  const now = Date.now();
  return stored
    .get()
    .filter(({ at }) => at >= start && at < end && at <= now)
    .reduce((sum, { count }) => sum + count, 0);
}

/** The steps that were taken on a local day. */
export function stepsOn(date: string): number {
  const now = Date.now();
  return stored
    .get()
    .filter(({ at, timeZone }) => at <= now && localDay(at, timeZone ?? timeZoneOfPhone()) === date)
    .reduce((sum, { count }) => sum + count, 0);
}

/** Adds steps for the step recorder and Health Connect. */
export const steps = {
  walk: (count: number, at = new Date()) =>
    stored.set([...stored.get(), { at: at.getTime(), count, timeZone: timeZoneOfPhone() }]),
  forget: () => stored.set([]),
};

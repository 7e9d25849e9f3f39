import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { hashText } from '@/store/content-hash';
import { type DateKey, startOfZonedDay, timezoneOffsetMs } from '@/store/days';
import { randomFrom } from '@/testing/random-from';

export type LivedOwner = { ownerId: string; timeZone: string };

/**
 * A day for which data is generated. Its entries depend on owner and date, and not on when they are
 * generated, so that the day can be completed later.
 */
export type LivedDay = LivedOwner & {
  date: DateKey;
  /** The instant of a local time; not for the early hours in which clocks change. */
  at(hour: number, minute?: number): string;
  /** The id of an entry, which no other owner or day has. */
  id(entry: string): string;
  /** Pseudo-random numbers between 0 and 1, with the same sequence for the same subject. */
  random(subject: string): () => number;
};

export function livedDay(owner: LivedOwner, date: DateKey): LivedDay {
  const noon = new Date(startOfZonedDay(date, owner.timeZone).getTime() + 12 * HOUR_MS);
  // By the clock of the day itself, since clocks change at night.
  const midnight = Date.parse(`${date}T00:00Z`) - timezoneOffsetMs(noon, owner.timeZone);
  return {
    ...owner,
    date,
    at: (hour, minute = 0) =>
      new Date(midnight + hour * HOUR_MS + minute * MINUTE_MS).toISOString(),
    id: (entry) => `${entry}-${owner.ownerId}-${date}`,
    random: (subject) => randomFrom(hashText(`${owner.ownerId} ${date} ${subject}`)),
  };
}

export const times = (count: number) => Array.from({ length: count }, (_, index) => index);

/** Starts again after the last one. */
export const nth = <Choice>(choices: readonly Choice[], index: number) =>
  choices[index % choices.length] as Choice;

import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import { randomFrom } from '@/testing/random-from';

export type LivedOwner = { ownerId: string; timeZone: string };

/** A day for which data is generated. */
export type LivedDay = {
  date: DateKey;
  /** Days before today. */
  ago: number;
  /** The instant of a local time; not for the early hours in which clocks change. */
  at(hour: number, minute?: number): string;
  /** Pseudo-random between 0 and 1, with the same sequence for the same date. */
  chance(): number;
};

export function livedDay(date: DateKey, ago: number, timeZone: string): LivedDay {
  // Counted back from the next midnight, since clocks change early in the morning.
  const midnight = startOfZonedDay(addDays(date, 1), timeZone).getTime();
  return {
    date,
    ago,
    at: (hour, minute = 0) =>
      new Date(midnight - (24 - hour) * HOUR_MS + minute * MINUTE_MS).toISOString(),
    chance: randomFrom(Number(date.replaceAll('-', ''))),
  };
}

export const times = (count: number) => Array.from({ length: count }, (_, index) => index);

export const oneOf = <Choice>(choices: readonly Choice[], { chance }: LivedDay) =>
  choices[Math.floor(chance() * choices.length)] as Choice;

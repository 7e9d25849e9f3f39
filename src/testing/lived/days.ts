import { addDays, type DateKey, startOfZonedDay } from '@/store/days';
import { randomFrom } from '@/testing/random-from';

export type LivedOwner = { ownerId: string; timeZone: string };

/** One day of somebody who writes everything down. */
export type LivedDay = {
  date: DateKey;
  /** How many days ago it was. */
  ago: number;
  /** The instant at which a clock on the wall shows it, on the hours around which no clock changes. */
  at(hour: number, minute?: number): string;
  /** Between 0 and 1, the same whenever the day is lived again. */
  chance(): number;
};

const HOUR_MS = 3_600_000;

export function livedDay(date: DateKey, ago: number, timeZone: string): LivedDay {
  // From the next midnight: a clock that changes does so early in the morning.
  const midnight = startOfZonedDay(addDays(date, 1), timeZone).getTime();
  return {
    date,
    ago,
    at: (hour, minute = 0) =>
      new Date(midnight - (24 - hour) * HOUR_MS + minute * 60_000).toISOString(),
    chance: randomFrom(Number(date.replaceAll('-', ''))),
  };
}

export const times = (count: number) => Array.from({ length: count }, (_, index) => index);

export const oneOf = <Choice>(choices: readonly Choice[], { chance }: LivedDay) =>
  choices[Math.floor(chance() * choices.length)] as Choice;

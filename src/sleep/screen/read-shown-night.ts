import { addDays, type DateKey } from '@/store/days';
import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import type { Store } from '@/store/types';
import { getNight } from '../get-nights';
import { getNightRecordingDates, getNightRecordings } from '../sound/night-recordings';
import { getNightSounds } from '../sound/sound-store';
import type { SleepNight } from '../to-sleep-night';

/** How many days can be chosen. */
export const SHOWN_DAYS = 30;

export const firstShownDay = (today: DateKey) => addDays(today, 1 - SHOWN_DAYS);

/**
 * The days with stored data, without reading their nights. Of the days with sounds alone only the
 * latest is included.
 */
async function readDays(store: Store, ownerId: string, today: DateKey): Promise<DateKey[]> {
  const from = firstShownDay(today);
  const newestFirst = {
    where: { ownerId },
    between: { column: 'date', from, to: today },
    orderBy: { column: 'date', direction: 'desc' },
  } as const;
  const [nights, sounds, recorded] = await Promise.all([
    store.all('sleep_night', { ...newestFirst, columns: ['date'] }),
    store.all('night_sound', { ...newestFirst, columns: ['date'], limit: 1 }),
    getNightRecordingDates(store, ownerId, from, today),
  ]);
  const days = [...nights, ...sounds].map(({ date }) => date);
  return [...new Set([...days, ...recorded])].sort();
}

export type ShownNight = {
  ownerId: string;
  date: DateKey;
  /** The days with stored data, except earlier ones with sounds alone. */
  days: DateKey[];
  night: SleepNight | null;
  sounds: NightSoundRow[];
  recordings: SleepRecordingRow[];
};

/** Reads what is stored for the chosen day, or else for the latest one with data. */
export async function readShownNight(
  store: Store,
  ownerId: string,
  { today, chosen }: { today: DateKey; chosen: DateKey | null },
): Promise<ShownNight> {
  const readDay = (date: DateKey) =>
    Promise.all([
      getNight(store, ownerId, date),
      getNightSounds(store, ownerId, date),
      getNightRecordings(store, ownerId, date),
    ]);
  // Without a choice it is usually today, whose data is read at once and not after the list of days.
  const likely = chosen ?? today;
  const [days, likelyDay] = await Promise.all([readDays(store, ownerId, today), readDay(likely)]);
  const date = chosen ?? days.at(-1) ?? today;
  const [night, sounds, recordings] = date === likely ? likelyDay : await readDay(date);
  return { ownerId, date, days, night, sounds, recordings };
}

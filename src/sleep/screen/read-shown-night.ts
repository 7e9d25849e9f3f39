import { addDays, type DateKey, minuteOfDayInZone } from '@/store/days';
import type { NightSoundRow, SleepNightRow, SleepRecordingRow } from '@/store/tables/sleep';
import type { Store } from '@/store/types';
import { EPOCH_MS } from '../measure/activity-epochs';
import { getNight, getNightSounds } from '../night-store';
import { getNightRecordingDates, getNightRecordings } from '../sound/night-recordings';
import type { SleepNight } from '../stored-night';

/** How many days are offered at once. */
export const SHOWN_DAYS = 30;

export const firstShownDay = (today: DateKey) => addDays(today, 1 - SHOWN_DAYS);

/** The last days, or those around an older one; the newest comes first. */
export function daysAround(day: DateKey, today: DateKey): DateKey[] {
  const newest = day < firstShownDay(today) ? addDays(day, SHOWN_DAYS / 2) : today;
  return Array.from({ length: SHOWN_DAYS }, (_, ago) => addDays(newest, -ago));
}

const MORNING = { from: 4 * 60, to: 18 * 60 };
const JUST_UP_MS = 15 * EPOCH_MS;

type Latest = Pick<SleepNightRow, 'date' | 'updatedAt'>;

/** Whether somebody who opens the screen now wants to know how the night was. */
function isAfterNight(night: Latest | undefined, today: DateKey, timeZone: string) {
  if (!night) return false;
  const now = new Date();
  const minute = minuteOfDayInZone(now, timeZone);
  const isMorning = minute >= MORNING.from && minute < MORNING.to;
  // Whoever forgot to say that they are up says it long after the night.
  const savedAgo = now.getTime() - Date.parse(night.updatedAt);
  return (isMorning && night.date === today) || (savedAgo >= 0 && savedAgo < JUST_UP_MS);
}

/** The days of which anything was kept, and the latest night. Their minutes are not read. */
async function readDays(store: Store, ownerId: string, today: DateKey, chosen: DateKey) {
  const [from = today] = [firstShownDay(today), addDays(chosen, -SHOWN_DAYS)].sort();
  const newestFirst = {
    where: { ownerId },
    between: { column: 'date', from, to: today },
    orderBy: { column: 'date', direction: 'desc' },
  } as const;
  const [nights, sounds, recorded] = await Promise.all([
    store.all('sleep_night', {
      ...newestFirst,
      columns: ['date', 'updatedAt'],
    }),
    store.all('night_sound', { ...newestFirst, columns: ['date'], limit: 1 }),
    getNightRecordingDates(store, ownerId, from, today),
  ]);
  const days = [...nights, ...sounds].map(({ date }) => date);
  return { latest: nights[0], days: [...new Set([...days, ...recorded])].sort() };
}

export type ShownNight = {
  ownerId: string;
  date: DateKey;
  /** Days of which something was kept; those on which the phone only heard something may lack. */
  days: DateKey[];
  night: SleepNight | null;
  sounds: NightSoundRow[];
  recordings: SleepRecordingRow[];
  /** The night is over, and the next one has not come. */
  isMorning: boolean;
};

/** All that is known of a day's night; without a day, of the latest one. */
export async function readShownNight(
  store: Store,
  ownerId: string,
  { today, timeZone, chosen }: { today: DateKey; timeZone: string; chosen: DateKey | null },
): Promise<ShownNight> {
  const readDay = (date: DateKey) =>
    Promise.all([
      getNight(store, ownerId, date),
      getNightSounds(store, ownerId, date),
      getNightRecordings(store, ownerId, date),
    ]);
  // In the morning it mostly is today's, which then waits for nothing.
  const likely = chosen ?? today;
  const [{ latest, days }, likelyDay] = await Promise.all([
    readDays(store, ownerId, today, likely),
    readDay(likely),
  ]);
  const date = chosen ?? days.at(-1) ?? today;
  const [night, sounds, recordings] = date === likely ? likelyDay : await readDay(date);
  const isMorning = isAfterNight(latest, today, timeZone);
  return { ownerId, date, days, night, sounds, recordings, isMorning };
}

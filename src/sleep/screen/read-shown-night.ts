import { addDays, type DateKey, minuteOfDayInZone } from '@/store/days';
import type { NightSoundRow, SleepNightRow, SleepRecordingRow } from '@/store/rows';
import type { Store } from '@/store/types';
import { EPOCH_MS } from '../activity-epochs';
import { getNight, getNightSounds } from '../night-store';
import { getNightRecordingDates, getNightRecordings } from '../recordings/night-recordings';
import type { SleepNight } from '../stored-night';

/** How many days back a night can be looked at. */
export const SHOWN_DAYS = 30;

export const firstShownDay = (today: DateKey) => addDays(today, 1 - SHOWN_DAYS);

const MORNING = { from: 4 * 60, to: 18 * 60 };
const JUST_UP_MS = 15 * EPOCH_MS;

/** Whether somebody who opens the screen now wants to know how the night was. */
function isAfterNight(night: SleepNightRow | undefined, today: DateKey, timeZone: string) {
  if (!night) return false;
  const now = new Date();
  const minute = minuteOfDayInZone(now, timeZone);
  const isMorning = minute >= MORNING.from && minute < MORNING.to;
  const endedAt = Date.parse(night.inBedAt) + night.timeInBedMinutes * EPOCH_MS;
  return (isMorning && night.date === today) || now.getTime() - endedAt < JUST_UP_MS;
}

/** Of each thing that is kept of nights, the last. */
async function readLatest(store: Store, ownerId: string, today: DateKey) {
  const from = firstShownDay(today);
  const newest = {
    where: { ownerId },
    between: { column: 'date', from, to: today },
    orderBy: { column: 'date', direction: 'desc' },
    limit: 1,
  } as const;
  const [[night], [sound], recorded] = await Promise.all([
    store.all('sleep_night', newest),
    store.all('night_sound', newest),
    getNightRecordingDates(store, ownerId, from, today),
  ]);
  const days = [night?.date, sound?.date, recorded.at(-1)].filter((day) => day !== undefined);
  return { night, date: days.sort().at(-1) ?? null };
}

export type ShownNight = {
  ownerId: string;
  date: DateKey;
  /** The last day of which anything was kept. */
  latest: DateKey | null;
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
  const [latest, likelyDay] = await Promise.all([
    readLatest(store, ownerId, today),
    readDay(likely),
  ]);
  const date = chosen ?? latest.date ?? today;
  const [night, sounds, recordings] = date === likely ? likelyDay : await readDay(date);
  const isMorning = isAfterNight(latest.night, today, timeZone);
  return { ownerId, date, latest: latest.date, night, sounds, recordings, isMorning };
}

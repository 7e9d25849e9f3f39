import { addDays, type DateKey } from '@/store/days';
import type { Store } from '@/store/types';
import type { SleepMonthData } from '../history/use-sleep-history';
import { getNightSoundsInRange, getNights } from '../night-store';
import { yieldSleepWork } from '../operations';
import { getNightRecordingDates } from '../sound/night-recordings';
import type { SleepNight } from '../stored-night';
import { firstShownDay } from './read-shown-night';

/** Few, since each night has hundreds of minutes. */
const NIGHTS_AT_ONCE = 5;

/** Reads the nights, sounds and recordings of the last thirty days. Yields to the UI in between. */
export async function readMonth(
  store: Store,
  ownerId: string,
  today: DateKey,
): Promise<SleepMonthData> {
  const from = firstShownDay(today);
  const nights: SleepNight[] = [];
  for (let day = from; day <= today; day = addDays(day, NIGHTS_AT_ONCE)) {
    await yieldSleepWork();
    const last = addDays(day, NIGHTS_AT_ONCE - 1);
    nights.push(...(await getNights(store, ownerId, day, last < today ? last : today)));
  }
  const [historicalSounds, recorded] = await Promise.all([
    getNightSoundsInRange(store, ownerId, from, today),
    getNightRecordingDates(store, ownerId, from, today),
  ]);
  const audioDates = [...new Set([...historicalSounds.map(({ date }) => date), ...recorded])];
  return { ownerId, nights, historicalSounds, audioDates, today };
}

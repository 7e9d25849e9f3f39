import { addDays, type DateKey } from '@/store/days';
import type { Store } from '@/store/types';
import { getNights } from '../get-nights';
import type { SleepMonthData } from '../history/use-sleep-history';
import { yieldSleepWork } from '../operations';
import type { SoundRow } from '../report/evidence/heard-sounds';
import { getNightRecordingDates } from '../sound/night-recordings';
import { getNightSoundsInRange } from '../sound/sound-store';
import type { SleepNight } from '../to-sleep-night';
import { firstShownDay } from './read-shown-night';

/** Few, since each night has hundreds of minutes, and may have a thousand sounds. */
const NIGHTS_AT_ONCE = 5;

/** Reads the nights, sounds and recordings of the last thirty days. Yields to the UI in between. */
export async function readMonth(
  store: Store,
  ownerId: string,
  today: DateKey,
): Promise<SleepMonthData> {
  const from = firstShownDay(today);
  const nights: SleepNight[] = [];
  const historicalSounds: SoundRow[] = [];
  for (let day = from; day <= today; day = addDays(day, NIGHTS_AT_ONCE)) {
    const last = addDays(day, NIGHTS_AT_ONCE - 1);
    const days = [ownerId, day, last < today ? last : today] as const;
    await yieldSleepWork();
    const [measured, heard] = await Promise.all([
      getNights(store, ...days),
      getNightSoundsInRange(store, ...days),
    ]);
    nights.push(...measured);
    historicalSounds.push(...heard);
  }
  const recorded = await getNightRecordingDates(store, ownerId, from, today);
  const audioDates = [...new Set([...historicalSounds.map(({ date }) => date), ...recorded])];
  return { ownerId, nights, historicalSounds, audioDates, today };
}

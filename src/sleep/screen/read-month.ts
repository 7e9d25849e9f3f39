import type { DateKey } from '@/store/days';
import type { Store } from '@/store/types';
import type { HistoryMonth } from '../history/use-sleep-history';
import { getNightSoundsInRange, getNights } from '../night-store';
import { yieldSleepWork } from '../operations';
import { getNightRecordingDates } from '../sound/night-recordings';
import { firstShownDay } from './read-shown-night';

/** Everything of the last thirty days: much to read, so that the screen is drawn first. */
export async function readMonth(
  store: Store,
  ownerId: string,
  today: DateKey,
): Promise<HistoryMonth> {
  await yieldSleepWork();
  const from = firstShownDay(today);
  const [nights, historicalSounds, recorded] = await Promise.all([
    getNights(store, ownerId, from, today),
    getNightSoundsInRange(store, ownerId, from, today),
    getNightRecordingDates(store, ownerId, from, today),
  ]);
  const audioDates = [...new Set([...historicalSounds.map(({ date }) => date), ...recorded])];
  return { ownerId, nights, historicalSounds, audioDates, today };
}

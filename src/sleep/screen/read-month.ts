import type { DateKey } from '@/store/days';
import type { Store } from '@/store/types';
import { getNightSoundsInRange, getNights } from '../night-store';
import { yieldSleepWork } from '../operations';
import { getNightRecordingDates } from '../recordings/night-recordings';
import { firstShownDay } from './read-shown-night';

/** Everything of the last thirty days: much to read, so that the screen is drawn first. */
export async function readMonth(store: Store, ownerId: string, today: DateKey) {
  await yieldSleepWork();
  const from = firstShownDay(today);
  const [nights, historicalSounds, recorded] = await Promise.all([
    getNights(store, ownerId, from, today),
    getNightSoundsInRange(store, ownerId, from, today),
    getNightRecordingDates(store, ownerId, from, today),
  ]);
  const audioDates = [...new Set([...historicalSounds.map(({ date }) => date), ...recorded])];
  const availableDates = new Set([...nights.map(({ date }) => date), ...audioDates]);
  return { ownerId, nights, historicalSounds, audioDates, availableDates, today };
}

export type Month = Awaited<ReturnType<typeof readMonth>>;

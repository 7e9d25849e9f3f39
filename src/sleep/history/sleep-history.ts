import { addDays, type DateKey } from '@/store/days';
import {
  assessStoredNight,
  hasUsableSleepEstimate,
  storedWindow,
} from '../measure/stored-night-assessment';
import { yieldSleepWork } from '../operations';
import type { SoundRow } from '../report/evidence/heard-sounds';
import { restOfNight } from '../report/evidence/night-evidence';
import type { SleepNight } from '../to-sleep-night';
import {
  type HistoryNight,
  type HistoryPeriod,
  observedSleepHistoryTrend,
  sleepHistoryTrend,
  summarizeCombinedRestHistory,
  summarizeObservedSleepHistory,
  summarizeSleepHistory,
} from './history-summary';

type LoadOptions = { signal?: AbortSignal; yieldToUi?: () => Promise<void> };

function assess(night: SleepNight, sounds: readonly SoundRow[]): HistoryNight {
  const measurement = assessStoredNight(night);
  const { startAt, endAt } = storedWindow(night);
  const rest = restOfNight({
    ownerId: night.ownerId,
    date: night.date,
    startedAt: startAt,
    endedAt: endAt,
    epochs: night.epochs,
    sounds,
    acousticRhythmWindows: night.acousticRhythmWindows,
  });
  return {
    night,
    measurement,
    isUsable: hasUsableSleepEstimate(night, measurement),
    restMinutes: rest?.minutes ?? null,
  };
}

/**
 * The statistics of the last week or month. Since they take long on a phone, the work yields to the UI
 * before each night. Null if it was aborted.
 */
export async function loadDeferredSleepHistory(
  record: {
    ownerId: string;
    nights: readonly SleepNight[];
    sounds: readonly SoundRow[];
    /** The days with a sound or a recording. */
    audioDates: readonly DateKey[];
    today: DateKey;
    period: HistoryPeriod;
  },
  { signal, yieldToUi = yieldSleepWork }: LoadOptions = {},
) {
  const { ownerId, today, period } = record;
  const from = addDays(today, 1 - period);
  const isInPeriod = (date: DateKey) => from <= date && date <= today;
  const mayContinue = async () => {
    if (!signal?.aborted) await yieldToUi();
    return !signal?.aborted;
  };

  const soundsOf = new Map<DateKey, SoundRow[]>();
  for (const sound of record.sounds) {
    const heard = soundsOf.get(sound.date);
    if (heard) heard.push(sound);
    else soundsOf.set(sound.date, [sound]);
  }
  const nights: HistoryNight[] = [];
  for (const night of record.nights) {
    if (night.ownerId !== ownerId || !isInPeriod(night.date)) continue;
    if (!(await mayContinue())) return null;
    nights.push(assess(night, soundsOf.get(night.date) ?? []));
  }
  if (!(await mayContinue())) return null;
  return {
    historySummary: summarizeSleepHistory(nights),
    observedHistory: summarizeObservedSleepHistory(nights, record.audioDates.filter(isInPeriod)),
    combinedRestHistory: summarizeCombinedRestHistory(nights),
    trackingTrend: observedSleepHistoryTrend(nights, today, period),
    sleepTrend: sleepHistoryTrend(nights, today, period),
  };
}

export type DeferredSleepHistory = NonNullable<
  Awaited<ReturnType<typeof loadDeferredSleepHistory>>
>;

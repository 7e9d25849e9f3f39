import type { DateKey } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';
import { epochStart } from './measure/activity-epochs';
import type { NightAnalysis } from './measure/night-analysis';
import type { AcousticRhythmWindow, NightAudioAnalysis } from './sound/night-audio';
import { type SleepNight, toSleepNight } from './to-sleep-night';

const nightId = (ownerId: string, date: DateKey) => `night_${ownerId}_${date}`;

const instantOf = (ms: number) => new Date(ms).toISOString();
const instantOrNull = (ms: number | null) => (ms === null ? null : instantOf(ms));

export async function getNight(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<SleepNight | null> {
  const row = await store.get('sleep_night', nightId(ownerId, date));
  return row?.ownerId === ownerId ? toSleepNight(row) : null;
}

/** `from` and `to` are included. Sorted by date. */
export async function getNights(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<SleepNight[]> {
  const rows = await store.all('sleep_night', {
    where: { ownerId },
    between: { column: 'date', from, to },
    orderBy: { column: 'date' },
  });
  return rows.map(toSleepNight);
}

/** Whether the stored night began at `startedAt`. Its `inBedAt` may be rounded down to the minute. */
export function isNightOf(night: SleepNight | null, startedAt: number): night is SleepNight {
  const inBedAt = Date.parse(night?.inBedAt ?? '');
  return inBedAt >= epochStart(startedAt) && inBedAt <= startedAt;
}

/** How long somebody slept. */
export type SleptNight = Pick<
  SleepNight,
  'ownerId' | 'date' | 'asleepMinutes' | 'timeInBedMinutes'
> & {
  /** It was measured well enough to show an estimate. */
  isUsable: boolean;
};

/**
 * `from` and `to` are included. Leaves out the minutes, which are 60 kB a night: the analysis has
 * judged them, and gives no efficiency to a night that was measured badly.
 */
export async function getSleptNights(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<SleptNight[]> {
  const nights = await store.all('sleep_night', {
    where: { ownerId },
    between: { column: 'date', from, to },
    columns: ['ownerId', 'date', 'timeInBedMinutes', 'asleepMinutes', 'efficiencyPercent'],
  });
  return nights.map(({ efficiencyPercent, ...night }) => ({
    ...night,
    isUsable: efficiencyPercent !== null && night.asleepMinutes > 0,
  }));
}

type MeasuredNight = {
  ownerId: string;
  date: DateKey;
  analysis: NightAnalysis;
  source: 'sensor' | 'manual';
  timezone: string;
  /** This and `audioAnalysis` keep their stored values if omitted; null clears them. */
  acousticRhythmWindows?: AcousticRhythmWindow[] | null;
  audioAnalysis?: NightAudioAnalysis | null;
};

/** Builds the record that replaces the stored night. */
export function measuredNight(measured: MeasuredNight, stored: SleepNight | null): SleepNight {
  const { ownerId, date, analysis, source, timezone } = measured;
  const {
    acousticRhythmWindows = stored?.acousticRhythmWindows ?? null,
    audioAnalysis = stored?.audioAnalysis ?? null,
  } = measured;
  const now = new Date().toISOString();
  return {
    id: nightId(ownerId, date),
    ownerId,
    date,
    inBedAt: instantOf(analysis.inBedAt),
    asleepAt: instantOrNull(analysis.asleepAt),
    wokeAt: instantOrNull(analysis.wokeAt),
    timeInBedMinutes: analysis.timeInBedMinutes,
    // Epochs are whole minutes, while the night may begin and end within one.
    asleepMinutes: Math.min(analysis.asleepMinutes, analysis.timeInBedMinutes),
    sleepLatencyMinutes: analysis.sleepLatencyMinutes,
    awakenings: analysis.awakenings,
    awakeAfterOnsetMinutes: analysis.awakeAfterSleepOnsetMinutes,
    efficiencyPercent: analysis.efficiencyPercent,
    minutesLight: analysis.stageMinutes.light,
    minutesDeep: analysis.stageMinutes.deep,
    minutesRem: analysis.stageMinutes.rem,
    minutesAwake: analysis.stageMinutes.awake,
    cycleCount: analysis.cycles.length,
    epochs: analysis.epochs,
    cycles: analysis.cycles,
    acousticRhythmWindows,
    audioAnalysis,
    source,
    timezone,
    createdAt: stored?.createdAt ?? now,
    updatedAt: now,
    revision: (stored?.revision ?? 0) + 1,
  };
}

/** Not used by a screen yet. */
export function saveNight(store: Store, measured: MeasuredNight): Promise<SleepNight> {
  const { ownerId, date } = measured;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const night = measuredNight(measured, await getNight(store, ownerId, date));
    await store.upsert('sleep_night', night);
    return night;
  });
}

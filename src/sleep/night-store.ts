import type { DateKey } from '@/store/days';
import { newId } from '@/store/new-id';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { NightSoundRow, SleepNightRow } from '@/store/tables/sleep';
import type { Change, Store } from '@/store/types';
import type { NightAnalysis } from './measure/night-analysis';
import { hasUsableSleepEstimate } from './measure/stored-night-assessment';
import { yieldSleepWork } from './operations';
import type {
  AcousticRhythmWindow,
  NightAudioAnalysis,
  NightSoundEvent,
} from './sound/night-audio';
import { type SleepNight, toSleepNight } from './stored-night';

const CLIP_RETENTION_DAYS = 7;
const DAY_MS = 86_400_000;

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

const estimateOf = (row: SleepNightRow) => (hasUsableSleepEstimate(toSleepNight(row)) ? 1 : 0);

/** Nights of earlier versions do not say whether they may be used: from now on they do. */
async function rememberEstimates(store: Store, rows: readonly SleepNightRow[]) {
  for (const { id, ownerId } of rows) {
    await yieldSleepWork();
    await withWorkoutOwnerLock(
      store,
      ownerId,
      async (store) => {
        // It may have been measured anew, or be gone.
        const row = await store.get('sleep_night', id);
        if (row?.hasEstimate !== null) return;
        await store.upsert('sleep_night', { ...row, hasEstimate: estimateOf(row) });
      },
      { quiet: true },
    );
  }
}

/** Both days included, the earliest first. */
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

/** How long each night was slept, and whether it may say so. */
export type SleptNight = Pick<
  SleepNight,
  'ownerId' | 'date' | 'asleepMinutes' | 'timeInBedMinutes'
> & { isUsable: boolean };

/** Both days included. The minutes of a night are read only where an earlier version stored it. */
export async function getSleptNights(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<SleptNight[]> {
  const nights = await store.all('sleep_night', {
    where: { ownerId },
    between: { column: 'date', from, to },
    columns: ['ownerId', 'date', 'asleepMinutes', 'timeInBedMinutes', 'hasEstimate'],
  });
  const older = nights.flatMap(({ date, hasEstimate }) => (hasEstimate === null ? date : []));
  const whole =
    older.length > 0 ? await store.all('sleep_night', { where: { ownerId, date: older } }) : [];
  rememberEstimates(store, whole).catch(() => undefined);
  const usable = new Set(whole.flatMap((row) => (estimateOf(row) ? row.date : [])));
  return nights.map(({ hasEstimate, ...night }) => ({
    ...night,
    isUsable: hasEstimate === null ? usable.has(night.date) : hasEstimate === 1,
  }));
}

type MeasuredNight = {
  ownerId: string;
  date: DateKey;
  analysis: NightAnalysis;
  source: 'sensor' | 'manual';
  timezone: string;
  /** What is left out stays as it is stored. */
  acousticRhythmWindows?: AcousticRhythmWindow[] | null;
  audioAnalysis?: NightAudioAnalysis | null;
};

/** The night as it is to be written in place of the one that is stored. */
export function measuredNight(measured: MeasuredNight, stored: SleepNight | null): SleepNight {
  const { ownerId, date, analysis, source, timezone } = measured;
  const {
    acousticRhythmWindows = stored?.acousticRhythmWindows ?? null,
    audioAnalysis = stored?.audioAnalysis ?? null,
  } = measured;
  const now = new Date().toISOString();
  const night: SleepNight = {
    id: nightId(ownerId, date),
    ownerId,
    date,
    inBedAt: instantOf(analysis.inBedAt),
    asleepAt: instantOrNull(analysis.asleepAt),
    wokeAt: instantOrNull(analysis.wokeAt),
    timeInBedMinutes: analysis.timeInBedMinutes,
    // The first minute and the last count whole, though the night holds only a part of them.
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
    hasEstimate: null,
  };
  return { ...night, hasEstimate: hasUsableSleepEstimate(night) ? 1 : 0 };
}

export function saveNight(store: Store, measured: MeasuredNight): Promise<SleepNight> {
  const { ownerId, date } = measured;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const night = measuredNight(measured, await getNight(store, ownerId, date));
    await store.upsert('sleep_night', night);
    return night;
  });
}

/** In the order in which they were heard. */
export function getNightSounds(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<NightSoundRow[]> {
  return store.all('night_sound', { where: { ownerId, date }, orderBy: { column: 'startAt' } });
}

export function getNightSoundsInRange(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<NightSoundRow[]> {
  return store.all('night_sound', {
    where: { ownerId },
    between: { column: 'date', from, to },
  });
}

/** The days from one to the other on which anything was heard. */
export async function getNightSoundDates(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<DateKey[]> {
  const sounds = await store.all('night_sound', {
    where: { ownerId },
    between: { column: 'date', from, to },
    orderBy: { column: 'date' },
    columns: ['date'],
  });
  return [...new Set(sounds.map(({ date }) => date))];
}

/** What was heard in one recording; a clip stands at the place of its event, where one was cut. */
export type NightSoundSegment = {
  startedAt: number;
  events: readonly NightSoundEvent[];
  clipPaths?: readonly (string | null)[];
};

function soundRows(
  ownerId: string,
  date: DateKey,
  segments: readonly NightSoundSegment[],
  finishedAt: number,
): NightSoundRow[] {
  return segments.flatMap(({ startedAt, events, clipPaths = [] }) =>
    events.flatMap(({ kind, startT, endT, peakDb, confidence }, index) => {
      if (startedAt + startT > finishedAt) return [];
      return [
        {
          id: newId('nsnd'),
          ownerId,
          date,
          kind,
          startAt: instantOf(startedAt + startT),
          endAt: instantOf(startedAt + endT),
          durationSeconds: Math.max(1, Math.round((endT - startT) / 1000)),
          peakDb,
          confidence,
          clipPath: clipPaths[index] ?? null,
          expiresAt: instantOf(finishedAt + CLIP_RETENTION_DAYS * DAY_MS),
          createdAt: instantOf(finishedAt),
        },
      ];
    }),
  );
}

const inPlaceOf = (ownerId: string, date: DateKey, rows: NightSoundRow[]): Change[] => [
  { from: 'night_sound', where: { ownerId, date } },
  { into: 'night_sound', rows },
];

/** All sounds of the night until it ended, in ms, in place of those before. */
export const soundChanges = (
  ownerId: string,
  date: DateKey,
  segments: readonly NightSoundSegment[],
  finishedAt: number,
): Change[] => inPlaceOf(ownerId, date, soundRows(ownerId, date, segments, finishedAt));

type HeardNight = {
  ownerId: string;
  date: DateKey;
  /** In ms. */
  now?: number;
};

export async function saveNightSoundSegments(
  store: Store,
  { ownerId, date, now = Date.now(), segments }: HeardNight & { segments: NightSoundSegment[] },
): Promise<NightSoundRow[]> {
  const rows = soundRows(ownerId, date, segments, now);
  await withWorkoutOwnerLock(store, ownerId, (store) =>
    store.change(inPlaceOf(ownerId, date, rows)),
  );
  return rows;
}

/** What was heard in the only recording of a night. */
export function saveNightSounds(
  store: Store,
  {
    recordingStartedAt: startedAt,
    events,
    clipPaths = [],
    ...night
  }: HeardNight & Omit<NightSoundSegment, 'startedAt'> & { recordingStartedAt: number },
): Promise<NightSoundRow[]> {
  return saveNightSoundSegments(store, { ...night, segments: [{ startedAt, events, clipPaths }] });
}

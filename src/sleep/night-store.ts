import type { DateKey } from '@/store/days';
import { newId } from '@/store/new-id';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { NightSoundRow } from '@/store/tables/sleep';
import type { Change, Store } from '@/store/types';
import type { NightAnalysis } from './measure/night-analysis';
import type { SoundRow } from './report/evidence/heard-sounds';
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

/** Sorted by start. */
export function getNightSounds(
  store: Store,
  ownerId: string,
  date: DateKey,
): Promise<NightSoundRow[]> {
  return store.all('night_sound', { where: { ownerId, date }, orderBy: { column: 'startAt' } });
}

/** `from` and `to` are included. Reads only what statistics need, of perhaps 40,000 sounds a month. */
export function getNightSoundsInRange(
  store: Store,
  ownerId: string,
  from: DateKey,
  to: DateKey,
): Promise<SoundRow[]> {
  return store.all('night_sound', {
    where: { ownerId },
    between: { column: 'date', from, to },
    columns: ['ownerId', 'date', 'kind', 'startAt', 'endAt', 'confidence'],
  });
}

/** The sounds of all owners that still have a clip: few among those of years. */
export async function getSoundsWithClip(store: Store) {
  const rows = await store.all('night_sound', {
    // Matches every address, but not null.
    between: { column: 'clipPath', from: '', to: '\uffff' },
  });
  return rows.flatMap((row) => (row.clipPath ? [{ ...row, clipPath: row.clipPath }] : []));
}

/** The dates with sounds; `from` and `to` are included. Not used by a screen yet. */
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

/** The sounds of one recording. `clipPaths[i]` is the clip of `events[i]`, null if none was cut. */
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

const replaceSounds = (ownerId: string, date: DateKey, rows: NightSoundRow[]): Change[] => [
  { from: 'night_sound', where: { ownerId, date } },
  { into: 'night_sound', rows },
];

/** Replaces all sounds of the night. Those after `finishedAt`, in ms, are left out. */
export const soundChanges = (
  ownerId: string,
  date: DateKey,
  segments: readonly NightSoundSegment[],
  finishedAt: number,
): Change[] => replaceSounds(ownerId, date, soundRows(ownerId, date, segments, finishedAt));

type SoundsOfNight = {
  ownerId: string;
  date: DateKey;
  /** When the night ended, in ms. */
  now?: number;
};

/** Not used by a screen yet. */
export async function saveNightSoundSegments(
  store: Store,
  { ownerId, date, now = Date.now(), segments }: SoundsOfNight & { segments: NightSoundSegment[] },
): Promise<NightSoundRow[]> {
  const rows = soundRows(ownerId, date, segments, now);
  await withWorkoutOwnerLock(store, ownerId, (store) =>
    store.change(replaceSounds(ownerId, date, rows)),
  );
  return rows;
}

/** For a night with a single recording. Not used by a screen yet. */
export function saveNightSounds(
  store: Store,
  {
    recordingStartedAt: startedAt,
    events,
    clipPaths = [],
    ...night
  }: SoundsOfNight & Omit<NightSoundSegment, 'startedAt'> & { recordingStartedAt: number },
): Promise<NightSoundRow[]> {
  return saveNightSoundSegments(store, { ...night, segments: [{ startedAt, events, clipPaths }] });
}

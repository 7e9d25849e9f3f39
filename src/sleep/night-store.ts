import type { DateKey } from '@/store/days';
import { newId } from '@/store/new-id';
import { inOwnersTurn } from '@/store/owners-turn';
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
import { type SleepNight, toNightRow, toSleepNight } from './stored-night';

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

/** Nights of earlier versions take twenty times the room, and do not say whether they may be used. */
const isOlder = ({ epochs, hasEstimate }: SleepNightRow) =>
  hasEstimate === null || (Array.isArray(epochs) && epochs.length > 0);

/** Writes older nights that were read as they are written today. What they tell stays the same. */
async function shrinkNights(store: Store, rows: readonly SleepNightRow[]) {
  for (const { id, ownerId } of rows.filter(isOlder)) {
    await yieldSleepWork();
    await inOwnersTurn(
      store,
      ownerId,
      async (store) => {
        // It may have been measured anew, or be gone.
        const row = await store.get('sleep_night', id);
        if (!row || !isOlder(row)) return;
        const night = toSleepNight(row);
        const hasEstimate = hasUsableSleepEstimate(night) ? 1 : 0;
        await store.upsert('sleep_night', toNightRow({ ...night, hasEstimate }));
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
  shrinkNights(store, rows).catch(() => undefined);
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
  shrinkNights(store, whole).catch(() => undefined);
  const usable = new Set(
    whole.flatMap((row) => (hasUsableSleepEstimate(toSleepNight(row)) ? row.date : [])),
  );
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
  acousticRhythmWindows?: AcousticRhythmWindow[];
  audioAnalysis?: NightAudioAnalysis;
};

/** The night as it is to be written in place of the one that is stored. */
export function measuredNight(measured: MeasuredNight, stored: SleepNight | null): SleepNight {
  const { ownerId, date, analysis, source, timezone } = measured;
  const { acousticRhythmWindows = null, audioAnalysis = null } = measured;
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

/** What was heard in one recording; a clip stands at the place of its event, where one was cut. */
export type NightSoundSegment = {
  startedAt: number;
  events: readonly NightSoundEvent[];
  clipPaths?: readonly (string | null)[];
};

/** All sounds of the night until it ended, in ms, in place of those before. */
export function soundChanges(
  ownerId: string,
  date: DateKey,
  segments: readonly NightSoundSegment[],
  finishedAt: number,
): Change[] {
  const rows = segments.flatMap(({ startedAt, events, clipPaths = [] }) =>
    events.flatMap(({ kind, startT, endT, peakDb, confidence }, index): NightSoundRow[] => {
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
  return [
    { from: 'night_sound', where: { ownerId, date } },
    { into: 'night_sound', rows },
  ];
}

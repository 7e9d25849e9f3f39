import { DAY_MS } from '@/platform/time-units';
import type { DateKey } from '@/store/days';
import { newId } from '@/store/new-id';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { NightSoundRow } from '@/store/tables/sleep';
import type { Change, Store } from '@/store/types';
import type { SoundRow } from '../report/evidence/heard-sounds';
import type { NightSoundEvent } from './night-audio';

const CLIP_RETENTION_DAYS = 7;

const instantOf = (ms: number) => new Date(ms).toISOString();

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

/** Replaces all sounds of the night. Those after `finishedAt`, in ms, are left out. */
export function soundChanges(
  ownerId: string,
  date: DateKey,
  segments: readonly NightSoundSegment[],
  finishedAt: number,
): Change[] {
  const rows = segments.flatMap(({ startedAt, events, clipPaths = [] }) =>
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
  return [
    { from: 'night_sound', where: { ownerId, date } },
    { into: 'night_sound', rows },
  ];
}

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
  await withWorkoutOwnerLock(store, ownerId, (store) =>
    store.change(soundChanges(ownerId, date, segments, now)),
  );
  return getNightSounds(store, ownerId, date);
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

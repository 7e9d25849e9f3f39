import { withRecordingEnded } from '@/sleep/active-night/active-night';
import { activeNightRecord, type NightRef } from '@/sleep/active-night/active-night-record';
import { getNight, getNights, isNightOf } from '@/sleep/get-nights';
import { nightDateKey } from '@/sleep/measure/night-analysis';
import {
  finalizationJobsChange,
  type NightFinalizationJob,
  readFinalizationJobs,
} from '@/sleep/sound/analysis/finalization-queue';
import { recordingsChange } from '@/sleep/sound/night-recordings';
import { deleteNightRecordingFile } from '@/sleep/sound/recording-files';
import { soundChanges } from '@/sleep/sound/sound-store';
import type { SleepNight } from '@/sleep/to-sleep-night';
import { addDays, type DateKey, dateKeyOf } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { readRecord, recordChange } from '@/store/records';
import type { CigaretteEntryRow } from '@/store/tables/smoking';
import type { LockedStore, Store } from '@/store/types';
import { tonightWindow } from '../tonight-window';
import { nightEnd } from './night-end';
import { isNotable, isWorse, nightFromMotion } from './night-from-motion';

/** For nights that are being stored: cancelling one ends that. */
let saving = new AbortController();

export type FinishedNight = {
  /** The date under which it is stored. */
  date: DateKey;
  /** What happened to another night of that date, of which only the better one is kept. */
  other: 'stays' | 'replaced' | null;
};

/**
 * Moves the active night to the stored nights, in one write. `finishedAt`, in ms, is when the finish
 * was requested, which may be long after waking up; an earlier request that failed takes precedence.
 * Can be repeated for a stored night. Returns null if the night was cancelled.
 */
export async function commitFinishedNight(
  store: Store,
  finish: NightRef & { finishedAt: number; timeZone: string },
): Promise<FinishedNight | null> {
  const { ownerId, startedAt, timeZone } = finish;
  const { signal } = saving;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const night = await readRecord(store, activeNightRecord(ownerId));
    if (night?.startedAt !== startedAt) {
      const date = await storedDateOf(store, finish);
      return date === null ? null : { date, other: null };
    }
    const finishedAt = nightEnd(night.epochs, {
      startedAt,
      finishedAt: night.endedAt ?? finish.finishedAt,
      alarmT: tonightWindow(night)?.latestT,
    });
    const date = nightDateKey(finishedAt, timeZone, dateKeyOf);
    const snapshot = withRecordingEnded(night);
    const { recordingSegments } = snapshot;
    const job = { ownerId, startedAt, finishedAt, timeZone, date, snapshot };
    const stored = await getNight(store, ownerId, date);
    const measured = nightFromMotion(job, stored);
    const ending = recordChange(activeNightRecord(ownerId), null);
    if (isWorse(measured, stored)) {
      const savedAt = await latestRecordingSave(store, job);
      signal.throwIfAborted();
      await store.change([recordingsChange(job, recordingSegments, savedAt), ending]);
      return { date, other: 'stays' };
    }
    const cigarettes = await cigarettesAfter(store, measured);
    const isRecorded = recordingSegments.some(({ uri }) => uri);
    const waiting = await readFinalizationJobs(store, ownerId);
    const jobs = waiting.filter((other) => other.date !== date).concat(isRecorded ? [job] : []);
    signal.throwIfAborted();
    await store.change([
      { into: 'sleep_night', rows: [measured] },
      { into: 'cigarette_entry', rows: cigarettes },
      ...soundChanges(ownerId, date, recordingSegments, finishedAt),
      recordingsChange(job, recordingSegments),
      finalizationJobsChange(ownerId, jobs),
      ending,
    ]);
    return { date, other: isNotable(stored) ? 'replaced' : null };
  });
}

/**
 * The cigarettes smoked after getting up that still count for the day before: until the night is stored,
 * the day begins at the usual hour, and after a badly measured night it does so all the same. None moves
 * back, since a phone that lies still feels like sleep.
 */
async function cigarettesAfter(
  store: Store,
  { ownerId, date, asleepAt, wokeAt }: SleepNight,
): Promise<CigaretteEntryRow[]> {
  if (!asleepAt || !wokeAt) return [];
  const rows = await store.all('cigarette_entry', { where: { ownerId, date: addDays(date, -1) } });
  return rows
    .filter(({ at, timezone }) => at >= wokeAt && dateKeyOf(new Date(at), timezone) === date)
    .map((row) => ({ ...row, date }));
}

/** Recordings with the same save time are listed together, see `getNightRecordings`. */
async function latestRecordingSave(
  store: LockedStore,
  { ownerId, date, finishedAt }: NightFinalizationJob,
): Promise<number> {
  const [latest] = await store.all('sleep_recording', {
    where: { ownerId, date },
    orderBy: { column: 'createdAt', direction: 'desc' },
    limit: 1,
  });
  return latest ? Date.parse(latest.createdAt) : finishedAt;
}

/**
 * Deletes the active night, also while a commit of it is pending. A night that is already stored stays:
 * then its date is returned.
 */
export function cancelNight(store: Store, night: NightRef): Promise<DateKey | null> {
  const { ownerId, startedAt } = night;
  saving.abort();
  saving = new AbortController();
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const running = await readRecord(store, activeNightRecord(ownerId));
    if (running?.startedAt !== startedAt) return storedDateOf(store, night);
    await store.change([recordChange(activeNightRecord(ownerId), null)]);
    const { recordingSegments } = withRecordingEnded(running);
    for (const { uri } of recordingSegments) void deleteNightRecordingFile(uri);
    return null;
  });
}

async function storedDateOf(store: Store, { ownerId, startedAt }: NightRef) {
  const day = dateKeyOf(new Date(startedAt), 'UTC');
  const nights = await getNights(store, ownerId, addDays(day, -1), addDays(day, 2));
  return nights.find((night) => isNightOf(night, startedAt))?.date ?? null;
}

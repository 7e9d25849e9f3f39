import { storedWindow } from '@/sleep/measure/stored-night-assessment';
import { getNight, getNightSounds, getNights, soundChanges } from '@/sleep/night-store';
import {
  finalizationJobsChange,
  type NightFinalizationJob,
  readFinalizationJobs,
} from '@/sleep/sound/analysis/finalization-queue';
import { getNightRecordings, recordingsChange } from '@/sleep/sound/night-recordings';
import { deleteNightRecordingFile } from '@/sleep/sound/recording-files';
import type { SleepNight } from '@/sleep/stored-night';
import { addDays, type DateKey, dateKeyOf } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { readRecord, recordChange } from '@/store/records';
import type { LockedStore, Store } from '@/store/types';
import { tonightWindow } from '../tonight-window';
import { withRecordingEnded } from './active-night';
import { activeNightRecord, type NightRef } from './active-night-record';
import { isNotable, isWorse, nightFromMotion } from './finished-night';
import { dateOfNight, isSameNight, joinNights } from './joined-night';
import { nightEnd } from './night-end';
import { assertCurrent, nightSavingSignal } from './night-saving';

/** Keys of nights whose cancellation waits for the owner's lock. */
const cancelling = new Set<string>();
const keyOf = ({ ownerId, startedAt }: NightRef) => `${ownerId}:${startedAt}`;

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
  const signal = nightSavingSignal(ownerId);
  const isCurrent = () => !signal.aborted && !cancelling.has(keyOf(finish));
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    assertCurrent(isCurrent);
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
    const date = dateOfNight(startedAt, finishedAt, timeZone);
    const stored = await getNight(store, ownerId, date);
    const snapshot = withRecordingEnded(night);
    const nightJob = { ownerId, startedAt, finishedAt, timeZone, date, snapshot };
    const measured = nightFromMotion(nightJob, stored);
    const ending = recordChange(activeNightRecord(ownerId), null);
    const isSecondPart = stored !== null && isSameNight(stored, measured);
    if (!isSecondPart && isWorse(measured, stored)) {
      const savedAt = await latestRecordingSave(store, nightJob);
      assertCurrent(isCurrent);
      await store.change([recordingsChange(nightJob, snapshot.recordingSegments, savedAt), ending]);
      return { date, other: 'stays' };
    }
    const job = isSecondPart ? await joinedJob(store, stored, nightJob) : nightJob;
    const { recordingSegments } = job.snapshot;
    const isRecorded = recordingSegments.some(({ uri }) => uri);
    const waiting = await readFinalizationJobs(store, ownerId);
    const jobs = waiting.filter((other) => other.date !== date).concat(isRecorded ? [job] : []);
    assertCurrent(isCurrent);
    await store.change([
      { into: 'sleep_night', rows: [nightFromMotion(job, stored)] },
      ...soundChanges(ownerId, date, recordingSegments, finishedAt),
      recordingsChange(job, recordingSegments),
      finalizationJobsChange(ownerId, jobs),
      ending,
    ]);
    return { date, other: isSecondPart || !isNotable(stored) ? null : 'replaced' };
  });
}

/** Joins two parts of a night that was interrupted by getting up. */
async function joinedJob(
  store: LockedStore,
  stored: SleepNight,
  job: NightFinalizationJob,
): Promise<NightFinalizationJob> {
  const { ownerId, date, finishedAt } = job;
  const recordings = await getNightRecordings(store, ownerId, date, new Date(finishedAt));
  const sounds = await getNightSounds(store, ownerId, date);
  const snapshot = joinNights(stored, { recordings, sounds }, job.snapshot);
  return { ...job, startedAt: snapshot.startedAt, snapshot };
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
export async function cancelNight(store: Store, night: NightRef): Promise<DateKey | null> {
  const { ownerId, startedAt } = night;
  const key = keyOf(night);
  cancelling.add(key);
  try {
    return await withWorkoutOwnerLock(store, ownerId, async (store) => {
      const running = await readRecord(store, activeNightRecord(ownerId));
      if (running?.startedAt !== startedAt) return storedDateOf(store, night);
      await store.change([recordChange(activeNightRecord(ownerId), null)]);
      const { recordingSegments } = withRecordingEnded(running);
      for (const { uri } of recordingSegments) void deleteNightRecordingFile(uri);
      return null;
    });
  } finally {
    cancelling.delete(key);
  }
}

async function storedDateOf(store: Store, { ownerId, startedAt }: NightRef) {
  const day = dateKeyOf(new Date(startedAt), 'UTC');
  const nights = await getNights(store, ownerId, addDays(day, -1), addDays(day, 2));
  const isWithin = (night: SleepNight) => {
    const { startAt, endAt } = storedWindow(night);
    return startAt <= startedAt && startedAt < endAt;
  };
  return nights.find(isWithin)?.date ?? null;
}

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
import { isWorse, isWorthTelling, nightFromMotion } from './finished-night';
import { dateOfNight, isSameNight, joinNights } from './joined-night';
import { nightEnd } from './night-end';
import { assertCurrent, nightSavingSignal } from './night-saving';

/** Nights whose cancelling waits for its turn. */
const beingCancelled = new Set<string>();
const nameOf = ({ ownerId, startedAt }: NightRef) => `${ownerId}:${startedAt}`;

export type FinishedNight = {
  /** The day on which it ended. */
  date: DateKey;
  /** What became of another night of that day: only the better one is kept. */
  other: 'stays' | 'replaced' | null;
};

/**
 * Stores the night that runs and ends it, in one write: it is always either in progress or stored.
 * Somebody says at `finishedAt`, in ms, that it is over, maybe long after they got up; what they said
 * before counts more. Answers also for a night that was stored before, and with null for one that was
 * cancelled.
 */
export async function commitFinishedNight(
  store: Store,
  finish: NightRef & { finishedAt: number; timeZone: string },
): Promise<FinishedNight | null> {
  const { ownerId, startedAt, timeZone } = finish;
  const signal = nightSavingSignal(ownerId);
  const isCurrent = () => !signal.aborted && !beingCancelled.has(nameOf(finish));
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
    const slept = { ownerId, startedAt, finishedAt, timeZone, date, snapshot };
    const measured = nightFromMotion(slept, stored);
    const ending = recordChange(activeNightRecord(ownerId), null);
    const isSecondPart = stored !== null && isSameNight(stored, measured);
    if (!isSecondPart && isWorse(measured, stored)) {
      const savedAt = await latestRecordingSave(store, slept);
      assertCurrent(isCurrent);
      await store.change([recordingsChange(slept, snapshot.recordingSegments, savedAt), ending]);
      return { date, other: 'stays' };
    }
    const job = isSecondPart ? await joinedJob(store, stored, slept) : slept;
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
    return { date, other: isSecondPart || !isWorthTelling(stored) ? null : 'replaced' };
  });
}

/** Whoever got up in the night and lay down again has slept one night. */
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

/** Beside the recordings that are there, since those of the latest save are listed. */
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
 * Ends the night that runs without storing it, also when something is about to store it. One that is
 * stored already stays, and the answer is its date.
 */
export async function cancelNight(store: Store, night: NightRef): Promise<DateKey | null> {
  const { ownerId, startedAt } = night;
  const name = nameOf(night);
  beingCancelled.add(name);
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
    beingCancelled.delete(name);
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

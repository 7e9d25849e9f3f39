/*
 * Turns one waiting job into a stored result: its recordings are analyzed first, then the night,
 * its sounds, its recordings and the shortened queue are written together. Listening takes place
 * outside the owner's turn, so the write step reads the queue and the night again before it uses
 * what was heard. Simultaneous callers for an owner share a run through a map in memory.
 */
import type { DateKey } from '@/store/days';
import { inOwnersTurn } from '@/store/owners-turn';
import type { Store } from '@/store/types';
import { getNight, soundChanges } from '../night-store';
import { isNightOf } from '../tonight/record/finished-night';
import { assertCurrent, finalizationPermit } from './finalization-permit';
import {
  jobsChange,
  type NightFinalizationJob,
  readJobs,
  readPendingNightFinalization,
} from './finalization-queue';
import { deleteClips, type HeardNight, listenToNight } from './listen-to-night';
import { keepingNewClips } from './new-clips';
import { recordingsChange } from './night-recordings';

type Processed = {
  date: DateKey;
  /** False when the night gave way to another meanwhile. */
  completed: boolean;
  /** Recordings of further nights wait. */
  pending: boolean;
};

/** Adds what was heard to the night, in one write. */
function storeHeardNight(
  store: Store,
  job: NightFinalizationJob,
  { segments, ...heard }: HeardNight,
  isCurrent: () => boolean,
): Promise<Processed> {
  const { ownerId, date, startedAt, finishedAt } = job;
  return inOwnersTurn(store, ownerId, async (store) => {
    const jobs = await readJobs(store, ownerId);
    const others = jobs.filter((other) => other.startedAt !== startedAt);
    const night = await getNight(store, ownerId, date);
    // A shorter list proves that the job was still queued. With starts 100 and 200 and this job at
    // 100, one of two stays, so `pending` is true; the result is stored only if `isNightOf` also
    // accepts the night for that start.
    const completed = others.length < jobs.length && isNightOf(night, startedAt);
    const pending = others.length > 0;
    assertCurrent(isCurrent);
    if (!completed) {
      await store.change([jobsChange(ownerId, others)]);
      return { date, completed, pending };
    }
    // `night` is the copy just read, so changes made to it during the listening are carried over,
    // except in fields that `heard` also has.
    const updatedAt = new Date().toISOString();
    await store.change([
      {
        into: 'sleep_night',
        rows: [{ ...night, ...heard, updatedAt, revision: night.revision + 1 }],
      },
      ...soundChanges(ownerId, date, segments, new Date(finishedAt)),
      recordingsChange(job, segments),
      jobsChange(ownerId, others),
    ]);
    return { date, completed, pending };
  });
}

async function processNight(store: Store, ownerId: string, isCurrent: () => boolean) {
  const job = await readPendingNightFinalization(store, ownerId);
  if (!job) return null;
  assertCurrent(isCurrent);
  const heard = await listenToNight(job, isCurrent);
  // Stays false when storing throws as well as when the night gave way, so the clips are deleted
  // in both cases.
  let isStored = false;
  try {
    const processed = await storeHeardNight(store, job, heard, isCurrent);
    isStored = processed.completed;
    return processed;
  } finally {
    if (!isStored) deleteClips(heard.segments);
  }
}

type Run = {
  isPermitted: () => boolean;
  wantedBy: (() => boolean)[];
  result: Promise<Processed | null>;
};

const runs = new Map<string, Run>();

/**
 * Listens to the recordings of the oldest night that waits for it; null when none does. Callers at
 * the same time share one run, which goes on while one of them wants it.
 */
export async function processPendingNightFinalization(
  store: Store,
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<Processed | null> {
  const running = runs.get(ownerId);
  if (running?.isPermitted()) {
    running.wantedBy.push(isCurrent);
    return running.result;
  }
  const isPermitted = finalizationPermit(ownerId);
  if (!isPermitted()) throw new Error('Night finalization is suspended');
  const wantedBy = [isCurrent];
  // The list is searched anew at each check, so a caller that joined later can keep the run going
  // after the first one lost interest.
  const isWanted = () => isPermitted() && wantedBy.some((isCurrent) => isCurrent());
  const result = keepingNewClips(() => processNight(store, ownerId, isWanted));
  const run = { isPermitted, wantedBy, result };
  runs.set(ownerId, run);
  try {
    return await result;
  } finally {
    // A run that lost its permit may have been replaced in the map, and its end must not remove
    // the newer entry.
    if (runs.get(ownerId) === run) runs.delete(ownerId);
  }
}

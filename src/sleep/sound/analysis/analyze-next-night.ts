import { getNight, soundChanges } from '@/sleep/night-store';
import { isNightOf } from '@/sleep/tonight/record/finished-night';
import { assertCurrent, nightSavingSignal } from '@/sleep/tonight/record/night-saving';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';
import { withClipPruningPaused } from '../clip-pruning-pause';
import { recordingsChange } from '../night-recordings';
import { type AnalyzedNight, analyzeNightRecordings, deleteClips } from './analyze-recordings';
import {
  finalizationJobsChange,
  type NightFinalizationJob,
  readFinalizationJobs,
  readPendingNightFinalization,
} from './finalization-queue';

/** Adds the analysis to the stored night. False if that night was replaced meanwhile. */
function storeAnalysis(
  store: Store,
  job: NightFinalizationJob,
  { segments, ...analysis }: AnalyzedNight,
  isCurrent: () => boolean,
): Promise<boolean> {
  const { ownerId, date, startedAt, finishedAt } = job;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const jobs = await readFinalizationJobs(store, ownerId);
    // A job with another end belongs to the same night, to which a second part was added meanwhile.
    const others = jobs.filter(
      (other) => other.startedAt !== startedAt || other.finishedAt !== finishedAt,
    );
    const night = await getNight(store, ownerId, date);
    assertCurrent(isCurrent);
    if (others.length === jobs.length || !isNightOf(night, startedAt)) {
      await store.change([finalizationJobsChange(ownerId, others)]);
      return false;
    }
    const updatedAt = new Date().toISOString();
    const analyzed = { ...night, ...analysis, updatedAt, revision: night.revision + 1 };
    await store.change([
      { into: 'sleep_night', rows: [analyzed] },
      ...soundChanges(ownerId, date, segments, finishedAt),
      recordingsChange(job, segments),
      finalizationJobsChange(ownerId, others),
    ]);
    return true;
  });
}

async function analyzeAndStore(store: Store, ownerId: string, isCurrent: () => boolean) {
  const job = await readPendingNightFinalization(store, ownerId);
  if (!job) return;
  assertCurrent(isCurrent);
  const analysis = await analyzeNightRecordings(job, isCurrent);
  let isStored = false;
  try {
    isStored = await storeAnalysis(store, job, analysis, isCurrent);
  } finally {
    if (!isStored) deleteClips(analysis.segments);
  }
}

type Run = {
  signal: AbortSignal;
  /** The `isCurrent` of each caller. */
  consumers: (() => boolean)[];
  result: Promise<void>;
};

const runs = new Map<string, Run>();

/**
 * Analyzes the recordings of the first night in the queue. Concurrent callers share one run, which
 * continues while one of them is current.
 */
export async function processPendingNightFinalization(
  store: Store,
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  const running = runs.get(ownerId);
  if (running && !running.signal.aborted) {
    running.consumers.push(isCurrent);
    return running.result;
  }
  const signal = nightSavingSignal(ownerId);
  if (signal.aborted) throw new Error('Night finalization is suspended');
  const consumers = [isCurrent];
  const isRunCurrent = () => !signal.aborted && consumers.some((isCurrent) => isCurrent());
  const result = withClipPruningPaused(() => analyzeAndStore(store, ownerId, isRunCurrent));
  const run = { signal, consumers, result };
  runs.set(ownerId, run);
  try {
    return await result;
  } finally {
    if (runs.get(ownerId) === run) runs.delete(ownerId);
  }
}

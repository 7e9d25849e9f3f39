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

/** Adds the analysis to the night, in one write; false when that gave way to another meanwhile. */
function storeAnalysis(
  store: Store,
  job: NightFinalizationJob,
  { segments, ...analysis }: AnalyzedNight,
  isCurrent: () => boolean,
): Promise<boolean> {
  const { ownerId, date, startedAt, finishedAt } = job;
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const jobs = await readFinalizationJobs(store, ownerId);
    // Another part may have joined the night meanwhile, which then waits anew.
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
  wantedBy: (() => boolean)[];
  result: Promise<void>;
};

const runs = new Map<string, Run>();

/**
 * Analyzes the recordings of the oldest night that waits for it. Callers at the same time share one
 * run, which goes on while one of them wants it.
 */
export async function processPendingNightFinalization(
  store: Store,
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<void> {
  const running = runs.get(ownerId);
  if (running && !running.signal.aborted) {
    running.wantedBy.push(isCurrent);
    return running.result;
  }
  const signal = nightSavingSignal(ownerId);
  if (signal.aborted) throw new Error('Night finalization is suspended');
  const wantedBy = [isCurrent];
  const isWanted = () => !signal.aborted && wantedBy.some((isCurrent) => isCurrent());
  const result = withClipPruningPaused(() => analyzeAndStore(store, ownerId, isWanted));
  const run = { signal, wantedBy, result };
  runs.set(ownerId, run);
  try {
    return await result;
  } finally {
    if (runs.get(ownerId) === run) runs.delete(ownerId);
  }
}

import { getNight, soundChanges } from '@/sleep/night-store';
import { toNightRow } from '@/sleep/stored-night';
import { isNightOf } from '@/sleep/tonight/record/finished-night';
import { assertCurrent, nightSavingSignal } from '@/sleep/tonight/record/night-saving';
import type { DateKey } from '@/store/days';
import { inOwnersTurn } from '@/store/owners-turn';
import type { Store } from '@/store/types';
import { keepingNewClips } from '../new-clips';
import { recordingsChange } from '../night-recordings';
import {
  type AnalysisJob,
  analysisJobsChange,
  readAnalysisJobs,
  readNextAnalysisJob,
} from './analysis-queue';
import { type AnalyzedNight, analyzeNightRecordings, deleteClips } from './analyze-recordings';

type Analyzed = {
  date: DateKey;
  /** False when the night gave way to another meanwhile. */
  completed: boolean;
  /** Recordings of further nights wait. */
  pending: boolean;
};

/** Adds the analysis to the night, in one write. */
function storeAnalysis(
  store: Store,
  job: AnalysisJob,
  { segments, ...analysis }: AnalyzedNight,
  isCurrent: () => boolean,
): Promise<Analyzed> {
  const { ownerId, date, startedAt, finishedAt } = job;
  return inOwnersTurn(store, ownerId, async (store) => {
    const jobs = await readAnalysisJobs(store, ownerId);
    const others = jobs.filter((other) => other.startedAt !== startedAt);
    const night = await getNight(store, ownerId, date);
    const completed = others.length < jobs.length && isNightOf(night, startedAt);
    const pending = others.length > 0;
    assertCurrent(isCurrent);
    if (!completed) {
      await store.change([analysisJobsChange(ownerId, others)]);
      return { date, completed, pending };
    }
    const updatedAt = new Date().toISOString();
    await store.change([
      {
        into: 'sleep_night',
        rows: [toNightRow({ ...night, ...analysis, updatedAt, revision: night.revision + 1 })],
      },
      ...soundChanges(ownerId, date, segments, finishedAt),
      recordingsChange(job, segments),
      analysisJobsChange(ownerId, others),
    ]);
    return { date, completed, pending };
  });
}

async function analyzeAndStore(store: Store, ownerId: string, isCurrent: () => boolean) {
  const job = await readNextAnalysisJob(store, ownerId);
  if (!job) return null;
  assertCurrent(isCurrent);
  const analysis = await analyzeNightRecordings(job, isCurrent);
  let isStored = false;
  try {
    const analyzed = await storeAnalysis(store, job, analysis, isCurrent);
    isStored = analyzed.completed;
    return analyzed;
  } finally {
    if (!isStored) deleteClips(analysis.segments);
  }
}

type Run = {
  signal: AbortSignal;
  wantedBy: (() => boolean)[];
  result: Promise<Analyzed | null>;
};

const runs = new Map<string, Run>();

/**
 * Analyzes the recordings of the oldest night that waits for it; null when none does. Callers at
 * the same time share one run, which goes on while one of them wants it.
 */
export async function analyzeNextNight(
  store: Store,
  ownerId: string,
  isCurrent: () => boolean = () => true,
): Promise<Analyzed | null> {
  const running = runs.get(ownerId);
  if (running && !running.signal.aborted) {
    running.wantedBy.push(isCurrent);
    return running.result;
  }
  const signal = nightSavingSignal(ownerId);
  if (signal.aborted) throw new Error('Night finalization is suspended');
  const wantedBy = [isCurrent];
  const isWanted = () => !signal.aborted && wantedBy.some((isCurrent) => isCurrent());
  const result = keepingNewClips(() => analyzeAndStore(store, ownerId, isWanted));
  const run = { signal, wantedBy, result };
  runs.set(ownerId, run);
  try {
    return await result;
  } finally {
    if (runs.get(ownerId) === run) runs.delete(ownerId);
  }
}

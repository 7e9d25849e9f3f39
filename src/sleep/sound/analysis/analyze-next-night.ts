import { appState } from '@/platform/app-state';
import { getNight, isNightOf } from '@/sleep/get-nights';
import { soundChanges } from '@/sleep/sound/sound-store';
import type { DateKey } from '@/store/days';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import type { Store } from '@/store/types';
import { recordingsChange } from '../night-recordings';
import { type AnalyzedNight, analyzeNightRecordings, deleteClips } from './analyze-recordings';
import {
  finalizationJobsChange,
  type NightFinalizationJob,
  readFinalizationJobs,
  readPendingNightFinalization,
} from './finalization-queue';

type ProcessedNight = {
  date: DateKey;
  /** False if the analysis was discarded, since the night was replaced meanwhile. */
  completed: boolean;
  /** Whether other nights are waiting. */
  pending: boolean;
};

/** Adds the analysis to the stored night. */
function storeAnalysis(
  store: Store,
  { ownerId, date, startedAt, finishedAt }: NightFinalizationJob,
  { segments, ...analysis }: AnalyzedNight,
  signal: AbortSignal,
): Promise<ProcessedNight> {
  return withWorkoutOwnerLock(store, ownerId, async (store) => {
    const jobs = await readFinalizationJobs(store, ownerId);
    const others = jobs.filter((other) => other.startedAt !== startedAt);
    const night = await getNight(store, ownerId, date);
    signal.throwIfAborted();
    const pending = others.length > 0;
    if (others.length === jobs.length || !isNightOf(night, startedAt)) {
      await store.change([finalizationJobsChange(ownerId, others)]);
      return { date, completed: false, pending };
    }
    const updatedAt = new Date().toISOString();
    const analyzed = { ...night, ...analysis, updatedAt, revision: night.revision + 1 };
    await store.change([
      { into: 'sleep_night', rows: [analyzed] },
      ...soundChanges(ownerId, date, segments, finishedAt),
      recordingsChange({ ownerId, date, finishedAt }, segments),
      finalizationJobsChange(ownerId, others),
    ]);
    return { date, completed: true, pending };
  });
}

async function analyzeAndStore(store: Store, ownerId: string, signal: AbortSignal) {
  const job = await readPendingNightFinalization(store, ownerId);
  if (!job) return null;
  let wasLeft = false;
  const stopWatching = appState.subscribe(() => {
    wasLeft = true;
  });
  let analysis = await analyzeNightRecordings(job, signal).finally(stopWatching);
  // Leaving the application may have interrupted it. Only once: some recordings stay incomplete.
  if (wasLeft && analysis.audioAnalysis.status !== 'complete') {
    deleteClips(analysis.segments);
    analysis = await analyzeNightRecordings(job, signal);
  }
  let result: ProcessedNight | undefined;
  try {
    result = await storeAnalysis(store, job, analysis, signal);
    return result;
  } finally {
    if (!result?.completed) deleteClips(analysis.segments);
  }
}

/** An analysis that is running, and the number of callers who still want it. */
type Run = { work: AbortController; callers: number; result: Promise<ProcessedNight | null> };

const runs = new Map<string, Run>();

function startRun(store: Store, ownerId: string): Run {
  const work = new AbortController();
  const result = analyzeAndStore(store, ownerId, work.signal);
  const run = { work, callers: 0, result };
  runs.set(ownerId, run);
  const forget = () => {
    if (runs.get(ownerId) === run) runs.delete(ownerId);
  };
  result.then(forget, forget);
  return run;
}

/**
 * Analyzes the recordings of the first night in the queue; null without one. Concurrent callers share
 * one run, which ends early once the signals of all of them have aborted.
 */
export async function processPendingNightFinalization(
  store: Store,
  ownerId: string,
  signal = new AbortController().signal,
): Promise<ProcessedNight | null> {
  signal.throwIfAborted();
  const running = runs.get(ownerId);
  const run = running && !running.work.signal.aborted ? running : startRun(store, ownerId);
  run.callers += 1;
  signal.addEventListener('abort', () => {
    run.callers -= 1;
    if (run.callers === 0) run.work.abort();
  });
  return run.result;
}

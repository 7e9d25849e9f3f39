/*
 * Keeps the nights whose recordings still await analysis, as one stored record per owner. Readers
 * get the list of jobs, and writers get a change to store together with others, so that a job can
 * leave the queue in the same step that stores its result. The first job is the next to be
 * processed.
 */
import { z } from 'zod';
import { activeNightSchema } from '@/sleep/active-night/active-night-record';
import { isDateKey } from '@/store/days';
import { pendingNightFinalizationKey } from '@/store/keys';
import { ownerRecord, readRecord, recordChange } from '@/store/records';
import type { Change, Store } from '@/store/types';

const job = z
  .object({
    ownerId: z.string(),
    startedAt: z.number(),
    finishedAt: z.number(),
    timeZone: z.string(),
    date: z.string().refine(isDateKey),
    /** The active night when it ended. */
    snapshot: activeNightSchema,
  })
  .refine(({ startedAt, finishedAt }) => finishedAt > startedAt);

/** A stored night whose recordings are still to be analyzed. */
export type NightFinalizationJob = z.infer<typeof job>;

/**
 * A job that does not fit the schema becomes null and is dropped, so one bad entry does not make
 * the whole queue unreadable. It disappears from the store when the list is next written.
 */
const queueRecord = ownerRecord(
  pendingNightFinalizationKey,
  z.object({
    version: z.literal(1),
    ownerId: z.string(),
    jobs: z
      .array(job.nullable().catch(null))
      .transform((jobs) => jobs.filter((entry) => entry !== null)),
  }),
);

/** The oldest first. */
export async function readFinalizationJobs(
  store: Store,
  ownerId: string,
): Promise<NightFinalizationJob[]> {
  return (await readRecord(store, queueRecord(ownerId)))?.jobs ?? [];
}

export function finalizationJobsChange(ownerId: string, jobs: NightFinalizationJob[]): Change {
  // An empty queue is passed on as null instead of an empty list; a missing record reads as no
  // jobs.
  const queue = jobs.length > 0 ? { version: 1 as const, ownerId, jobs } : null;
  return recordChange(queueRecord(ownerId), queue);
}

/** The files of all recordings that are still to be analyzed. */
export async function pendingNightRecordingPaths(store: Store, ownerId: string): Promise<string[]> {
  const jobs = await readFinalizationJobs(store, ownerId);
  const segments = jobs.flatMap(({ snapshot }) => snapshot.recordingSegments);
  // Segments without a file have nothing to keep.
  return segments.map(({ uri }) => uri).filter((uri) => uri !== null);
}

export async function readPendingNightFinalization(
  store: Store,
  ownerId: string,
): Promise<NightFinalizationJob | null> {
  return (await readFinalizationJobs(store, ownerId))[0] ?? null;
}

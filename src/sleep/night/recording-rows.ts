/*
 * Turns a finished night's recording segments into one change for `sleep_recording`, leaving out
 * those without a `uri`. An end never passes `finishedAt`, and an unknown duration counts as zero.
 */
import type { Change } from '@/store/types';
import type { RecordingSegment } from './active-night-record';
import type { NightFinalizationJob } from './finalization-queue';

const RETENTION_MS = 86_400_000;

const instantOf = (ms: number) => new Date(ms).toISOString();

/** The files of the night. All that are saved at the same instant are listed together. */
export function recordingsChange(
  { ownerId, date, finishedAt }: NightFinalizationJob,
  segments: readonly RecordingSegment[],
  savedAt = finishedAt,
): Change {
  // The id rests on owner, date and start, so building the same night again gives the same ids, in
  // the form that `saveNightRecordingSegment` uses.
  const rows = segments.flatMap(({ uri, startedAt, durationMs }) =>
    uri
      ? [
          {
            id: `nseg_${ownerId}_${date}_${startedAt}`,
            ownerId,
            date,
            uri,
            startedAt: instantOf(startedAt),
            endedAt: instantOf(Math.min(finishedAt, startedAt + (durationMs ?? 0))),
            expiresAt: instantOf(savedAt + RETENTION_MS),
            createdAt: instantOf(savedAt),
          },
        ]
      : [],
  );
  return { into: 'sleep_recording', rows };
}

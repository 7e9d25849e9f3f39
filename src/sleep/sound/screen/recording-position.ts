import { EPOCH_MS, epochStart } from '@/sleep/measure/activity-epochs';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import { LONGEST_RECORDING_MS } from '../analysis/metered-recording';

type Recording = Pick<SleepRecordingRow, 'startedAt' | 'endedAt'>;

/** A moment in one of a night's recordings. */
type RecordingPosition<Found extends Recording> = {
  recording: Found;
  offsetSeconds: number;
};

/** In the first recording in which the instant, in ms, can be heard. */
export function recordingAtInstant<Found extends Recording>(
  recordings: readonly Found[],
  instant: number,
): RecordingPosition<Found> | null {
  const recording = recordings.find(
    ({ startedAt, endedAt }) => instant >= Date.parse(startedAt) && instant < Date.parse(endedAt),
  );
  if (!recording) return null;
  return { recording, offsetSeconds: (instant - Date.parse(recording.startedAt)) / 1000 };
}

const CLOCK = /^([01]\d|2[0-3]):[0-5]\d$/;

/**
 * In the first recording that was running at this time "HH:MM". `clockOf` reads the owner's clock,
 * which may have been moved in the night.
 */
export function recordingAtClock<Found extends Recording>(
  recordings: readonly Found[],
  clock: string,
  clockOf: (instant: number) => string,
): RecordingPosition<Found> | null {
  if (!CLOCK.test(clock)) return null;
  for (const recording of recordings) {
    const start = Date.parse(recording.startedAt);
    const end = Date.parse(recording.endedAt);
    if (!(end - start <= LONGEST_RECORDING_MS)) continue;
    for (let minute = epochStart(start); minute < end; minute += EPOCH_MS) {
      const instant = Math.max(start, minute);
      if (clockOf(instant) === clock) return recordingAtInstant([recording], instant);
    }
  }
  return null;
}

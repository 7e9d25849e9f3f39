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
 * The seconds until a recording comes to this time "HH:MM"; null when it doesn't. `clockOf` reads the
 * owner's clock, which may have been moved in the night.
 */
export function recordingOffsetForClock(
  startedAt: string,
  endedAt: string,
  clock: string,
  clockOf: (instant: number) => string,
): number | null {
  const start = Date.parse(startedAt);
  const end = Date.parse(endedAt);
  if (!CLOCK.test(clock) || !(end - start <= LONGEST_RECORDING_MS)) return null;
  for (let minute = epochStart(start); minute < end; minute += EPOCH_MS) {
    const instant = Math.max(start, minute);
    if (clockOf(instant) === clock) return (instant - start) / 1000;
  }
  return null;
}

/** In the first recording that was running at this time "HH:MM". */
export function recordingAtClock<Found extends Recording>(
  recordings: readonly Found[],
  clock: string,
  clockOf: (instant: number) => string,
): RecordingPosition<Found> | null {
  for (const recording of recordings) {
    const { startedAt, endedAt } = recording;
    const offsetSeconds = recordingOffsetForClock(startedAt, endedAt, clock, clockOf);
    if (offsetSeconds !== null) return { recording, offsetSeconds };
  }
  return null;
}

import { MINUTE_MS } from '@/platform/time-units';
import { epochStart } from '@/sleep/measure/activity-epochs';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import { LONGEST_RECORDING_MS } from '../analysis/metered-recording';

type Recording = Pick<SleepRecordingRow, 'startedAt' | 'endedAt'>;

type RecordingPosition<Found extends Recording> = {
  recording: Found;
  offsetSeconds: number;
};

/** Finds an instant, in ms, in the recordings. */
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
 * The offset in seconds at which the local clock shows `clock` ("HH:MM"); null if it never does.
 * Checks minute by minute, since the clock may change during the night.
 */
export function recordingOffsetForClock(
  startedAt: string,
  endedAt: string,
  clock: string,
  clockOf: (instant: number) => string,
): number | null {
  const start = Date.parse(startedAt);
  const end = Date.parse(endedAt);
  const length = end - start;
  if (!CLOCK.test(clock) || !(length > 0 && length <= LONGEST_RECORDING_MS)) return null;
  for (let minute = epochStart(start); minute < end; minute += MINUTE_MS) {
    const instant = Math.max(start, minute);
    if (clockOf(instant) === clock) return (instant - start) / 1000;
  }
  return null;
}

/** Finds a clock time ("HH:MM") in the recordings. */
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

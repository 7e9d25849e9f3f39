import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import type { Passage } from './night-playback';
import { recordingAtInstant } from './recording-position';

const LONGEST_SECONDS = 20;
/** Played on after the end of the sound. */
const AFTER_SECONDS = 4;

type Heard = Pick<NightSoundRow, 'clipPath' | 'startAt' | 'durationSeconds'>;
type Recording = Pick<SleepRecordingRow, 'uri' | 'startedAt' | 'endedAt'>;

/** The sound's own clip, or else its part of a recording; null without either. */
export function passageOf(
  { clipPath, startAt, durationSeconds }: Heard,
  recordings: readonly Recording[],
): Passage | null {
  if (clipPath) return { uri: clipPath };
  const found = recordingAtInstant(recordings, Date.parse(startAt));
  return (
    found && {
      uri: found.recording.uri,
      part: {
        offsetSeconds: found.offsetSeconds,
        seconds: Math.min(LONGEST_SECONDS, durationSeconds + AFTER_SECONDS),
      },
    }
  );
}

/** Inserts the colon that numeric keyboards lack: "0312" and "312" become "03:12" while typing. */
export function formatClockInput(text: string): string {
  const [hours = '', minutes] = text.replace(/[^\d:]/g, '').split(':');
  if (minutes !== undefined && hours !== '') {
    return `${hours.padStart(2, '0').slice(-2)}:${minutes.slice(0, 2)}`;
  }
  if (hours.length < 3) return hours;
  const digits = hours < '3' ? hours : `0${hours}`;
  return `${digits.slice(0, 2)}:${digits.slice(2, 4)}`;
}

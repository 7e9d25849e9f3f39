import type { NightSoundRow, SleepRecordingRow } from '@/store/tables/sleep';
import type { Passage } from './play-button';
import { recordingAtInstant } from './recording-position';

const LONGEST_SECONDS = 20;
/** So that one hears how a sound ends. */
const AFTER_SECONDS = 4;

type Heard = Pick<NightSoundRow, 'clipPath' | 'startAt' | 'durationSeconds'>;
type Recording = Pick<SleepRecordingRow, 'uri' | 'startedAt' | 'endedAt'>;

/** Where a sound can be heard: in its own clip, or else in a recording. Null when nowhere. */
export function passageOf(
  { clipPath, startAt, durationSeconds }: Heard,
  recordings: readonly Recording[],
): Passage | null {
  if (clipPath) return { uri: clipPath };
  const found = recordingAtInstant(recordings, Date.parse(startAt));
  return (
    found && {
      uri: found.recording.uri,
      offsetSeconds: found.offsetSeconds,
      longestSeconds: Math.min(LONGEST_SECONDS, durationSeconds + AFTER_SECONDS),
    }
  );
}

/** The keyboard of numbers has no colon: "0312" becomes "03:12" while it is typed. */
export function typedClock(text: string): string {
  const [hours = '', minutes] = text.replace(/[^\d:]/g, '').split(':');
  if (minutes !== undefined && hours !== '') {
    return `${hours.padStart(2, '0').slice(-2)}:${minutes.slice(0, 2)}`;
  }
  return hours.length > 2 ? `${hours.slice(0, 2)}:${hours.slice(2, 4)}` : hours;
}

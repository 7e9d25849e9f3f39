/*
 * Lists the recordings of a night with their times and a button for each, followed by a field to
 * play from a chosen time. All of them share one player, in which a recording goes by its id.
 * Clock times come from `useFormatClock`, both in the texts and as the initial value of the field.
 */
import { fill } from '@/i18n/fill';
import { formatNumber, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useFormatClock } from '@/screen/use-format-clock';
import { hasKnownLength } from '@/sleep/report/night-facts';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import type { SleepRecordingRow } from '@/store/tables/sleep';
import { Stack, space, Txt } from '@/ui';
import { PlayButton } from './play-button';
import { PlayFromTime } from './play-from-time';

type RecordingsProps = { recordings: readonly SleepRecordingRow[]; sound: SoundPlayer };

/** Lists the recordings of a night, each with a play button, and a field to play from a given time. */
export function Recordings({ recordings, sound }: RecordingsProps) {
  const { sleep } = he;
  const clock = useFormatClock();
  // Not necessarily the first in the list: recordings without a known length are passed over.
  // Without a match, a note takes the place of the time field. The id is also the key of that
  // field, so a different first recording mounts it anew and discards what was typed.
  const first = recordings.find(hasKnownLength);
  return (
    <Stack>
      <Stack gap={space.xxs}>
        <Txt weight="bold">{sleep.recordingSegmentsTitle}</Txt>
        {recordings.length > 1 ? (
          <Txt variant="caption" tone="muted">
            {sleep.recordingSegmentsGapNote}
          </Txt>
        ) : null}
      </Stack>
      {recordings.map((recording, index) => {
        // A recording without a known length gets its own text, yet keeps its play button.
        const range = hasKnownLength(recording)
          ? sleep.recordingSegmentRange
          : sleep.recordingSegmentUnknownDuration;
        const text = fill(range, {
          number: formatNumber(index + 1),
          from: ltr(clock(recording.startedAt)),
          to: ltr(clock(recording.endedAt)),
        });
        // The row itself is passed as the passage, so playback starts from its `uri` without a
        // time to look up.
        return (
          <Stack key={recording.id} gap={space.xs}>
            <Txt variant="bodySm">{text}</Txt>
            <PlayButton
              sound={sound}
              name={recording.id}
              label={sleep.recordingPlaySegment}
              accessibilityLabel={`${sleep.recordingPlaySegment}, ${text}`}
              passage={recording}
            />
          </Stack>
        );
      })}
      {first ? (
        <PlayFromTime
          key={first.id}
          recordings={recordings}
          begin={clock(first.startedAt)}
          sound={sound}
        />
      ) : (
        <Txt variant="caption" tone="muted">
          {sleep.recordingSeekUnavailable}
        </Txt>
      )}
    </Stack>
  );
}

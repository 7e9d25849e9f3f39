/*
 * Shows a card with a title, the night's signals without a timeline, and at most one note chosen
 * by the number of recordings.
 */
import { he } from '@/i18n/he';
import { Card, Stack, Txt } from '@/ui';
import type { ShownNight } from '../screen/read-shown-night';
import { NightSignals } from './night-signals';

/** The report of a night with sounds or recordings but no motion data. */
export function AudioOnly({ shown }: { shown: ShownNight }) {
  const { sleep } = he;
  const { length } = shown.recordings;
  // Two or more recordings get the note on gaps and none gets the note on the range; exactly one
  // leaves `false`, so no note is drawn.
  const note =
    (length > 1 && sleep.recordingSegmentsGapNote) ||
    (length === 0 && sleep.nightAudioEventsRangeNote);
  return (
    <Card>
      <Stack>
        <Txt variant="h3" weight="bold">
          {sleep.nightAudioOnlyTitle}
        </Txt>
        <Txt variant="caption" tone="muted">
          {sleep.nightAudioOnlyNote}
        </Txt>
        <NightSignals shown={shown} timeline={null} />
        {note ? (
          <Txt variant="caption" tone="muted">
            {note}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

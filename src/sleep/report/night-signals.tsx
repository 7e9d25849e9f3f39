import { useFormatClock } from '@/screen/use-format-clock';
import type { ShownNight } from '../screen/read-shown-night';
import type { NightTimeline } from './evidence/night-timeline';
import { evidenceOf, isRecordingPartial } from './night-facts';
import { NightSignalsPanel } from './night-signals-panel';

type NightSignalsProps = { shown: ShownNight; timeline: NightTimeline | null };

/** The signals panel for a stored night. */
export function NightSignals({ shown, timeline }: NightSignalsProps) {
  const formatClock = useFormatClock();
  const { recordings } = shown;
  return (
    <NightSignalsPanel
      formatClock={formatClock}
      evidence={evidenceOf(shown, timeline)}
      hasRecordingFile={recordings.length > 0}
      hasUnknownRecordingDuration={recordings.some(
        ({ startedAt, endedAt }) => Date.parse(startedAt) === Date.parse(endedAt),
      )}
      recordingIsPartial={isRecordingPartial(recordings, timeline)}
    />
  );
}

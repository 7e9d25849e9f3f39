import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { Stack, space, Txt } from '@/ui';
import { ChartLegend } from './charts/chart-legend';
import { clockRange, type FormatClock } from './charts/clock-range';
import { nightColors } from './charts/night-colors';
import { SignalsChart } from './charts/signals-chart';
import type { NightEvidence } from './evidence/night-evidence';
import { minutesText } from './minutes-text';
import { Note } from './panel';
import { QuietPanel } from './quiet-panel';
import { RestEstimatePanel } from './rest-estimate-panel';
import { type RecordingState, SignalsFigures } from './signals-figures';
import { AudioAnalysisPanel, RhythmPanel } from './sound-panels';

type NightSignalsPanelProps = RecordingState & {
  /** Null if the time span of the night is unknown. */
  evidence: NightEvidence | null;
  recordingIsPartial: boolean;
  formatClock: FormatClock;
};

/** The movement and the sounds of a night, also without a sleep estimate. */
export function NightSignalsPanel(props: NightSignalsPanelProps) {
  const { sleep } = he;
  const { evidence, hasUnknownRecordingDuration } = props;
  return (
    <Stack gap={space.sm} testID="night-signals-report">
      <Txt weight="bold">{sleep.nightSignalsTitle}</Txt>
      <Note>{sleep.nightSignalsSubtitle}</Note>
      {evidence ? (
        <ObservedNight {...props} evidence={evidence} />
      ) : (
        <Note>
          {hasUnknownRecordingDuration
            ? sleep.nightSignalsUnknownDuration
            : sleep.nightSignalsNoTimeline}
        </Note>
      )}
      <RhythmPanel rhythm={evidence?.acousticRhythm ?? null} />
    </Stack>
  );
}

function ObservedNight(props: NightSignalsPanelProps & { evidence: NightEvidence }) {
  const { sleep } = he;
  const { evidence, formatClock } = props;
  const { restEstimate, firstSnoreAt, lastSnoreAt, soundWithMovementMinutes } = evidence;
  const hasMotion = evidence.motionMeasuredMinutes > 0;
  const { cyan, amber } = nightColors;
  return (
    <>
      <SignalsChart evidence={evidence} formatClock={formatClock} />
      <ChartLegend
        items={[
          { label: sleep.nightSignalsMovementLegend, color: cyan, width: 12, height: 4 },
          { label: sleep.nightSignalsSnoreLegend, color: amber, width: 9, height: 9 },
          ...(evidence.recordedMinutes === null
            ? []
            : [{ label: sleep.nightSignalsRecordingLegend, color: cyan, width: 10, height: 4 }]),
        ]}
      />
      <Note>{sleep.nightSignalsBinNote}</Note>
      {restEstimate ? <RestEstimatePanel rest={restEstimate} formatClock={formatClock} /> : null}
      <SignalsFigures {...props} />
      {firstSnoreAt !== null && lastSnoreAt !== null ? (
        <Note>
          {clockRange(sleep.nightSignalsSnoreSpan, formatClock, firstSnoreAt, lastSnoreAt)}
        </Note>
      ) : null}
      {soundWithMovementMinutes > 0 ? (
        <Note>
          {fill(sleep.nightSignalsOverlap, {
            minutes: minutesText(soundWithMovementMinutes),
          })}
        </Note>
      ) : null}
      {hasMotion ? <QuietPanel evidence={evidence} formatClock={formatClock} /> : null}
      <Note>{sleep.nightSignalsCaution}</Note>
      {hasMotion ? null : <Note>{sleep.nightSignalsNoMotion}</Note>}
      {props.hasUnknownRecordingDuration ? <Note>{sleep.nightSignalsUnknownDuration}</Note> : null}
      {props.recordingIsPartial ? <Note>{sleep.recordingPartialNote}</Note> : null}
      {evidence.audioAnalysisStatus ? (
        <AudioAnalysisPanel
          status={evidence.audioAnalysisStatus}
          minutes={evidence.analyzedAudioMinutes}
        />
      ) : null}
    </>
  );
}

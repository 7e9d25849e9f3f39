import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { Stack, space, Txt } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';
import { minutesText } from '../minutes-text';
import { ChartLegend } from './chart-legend';
import { clockRange, type FormatClock } from './clock-range';
import { Note } from './night-box';
import { nightColors } from './night-colors';
import { QuietBox } from './quiet-box';
import { RestEstimateBox } from './rest-estimate-box';
import { SignalsChart } from './signals-chart';
import { type RecordingState, SignalsFigures } from './signals-figures';
import { AudioAnalysisBox, RhythmBox } from './sound-boxes';

type NightSignalsPanelProps = RecordingState & {
  /** Null when nobody knows when the night was. */
  evidence: NightEvidence | null;
  recordingIsPartial: boolean;
  formatClock: FormatClock;
};

/** What the phone noticed in a night, whether or not that tells of sleep. */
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
      <RhythmBox rhythm={evidence?.acousticRhythm ?? null} />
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
      {restEstimate ? <RestEstimateBox rest={restEstimate} formatClock={formatClock} /> : null}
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
      {hasMotion ? <QuietBox evidence={evidence} formatClock={formatClock} /> : null}
      <Note>{sleep.nightSignalsCaution}</Note>
      {hasMotion ? null : <Note>{sleep.nightSignalsNoMotion}</Note>}
      {props.hasUnknownRecordingDuration ? <Note>{sleep.nightSignalsUnknownDuration}</Note> : null}
      {props.recordingIsPartial ? <Note>{sleep.recordingPartialNote}</Note> : null}
      {evidence.audioAnalysisStatus ? (
        <AudioAnalysisBox
          status={evidence.audioAnalysisStatus}
          minutes={evidence.analyzedAudioMinutes}
        />
      ) : null}
    </>
  );
}

import { fill } from '@/i18n/fill';
import type { Strings } from '@/i18n/he';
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

export type NightSignalsPanelProps = RecordingState & {
  /** Null when nobody knows when the night was. */
  evidence: NightEvidence | null;
  recordingIsPartial: boolean;
  formatClock: FormatClock;
  strings: Strings['sleep'];
};

/** What the phone noticed in a night, whether or not that tells of sleep. */
export function NightSignalsPanel(props: NightSignalsPanelProps) {
  const { evidence, hasUnknownRecordingDuration, strings } = props;
  return (
    <Stack gap={space.sm} testID="night-signals-report">
      <Txt weight="bold">{strings.nightSignalsTitle}</Txt>
      <Note>{strings.nightSignalsSubtitle}</Note>
      {evidence ? (
        <ObservedNight {...props} evidence={evidence} />
      ) : (
        <Note>
          {hasUnknownRecordingDuration
            ? strings.nightSignalsUnknownDuration
            : strings.nightSignalsNoTimeline}
        </Note>
      )}
      <RhythmBox rhythm={evidence?.acousticRhythm ?? null} strings={strings} />
    </Stack>
  );
}

function ObservedNight(props: NightSignalsPanelProps & { evidence: NightEvidence }) {
  const { evidence, formatClock, strings } = props;
  const { restEstimate, firstSnoreAt, lastSnoreAt, soundWithMovementMinutes } = evidence;
  const hasMotion = evidence.motionMeasuredMinutes > 0;
  const { cyan, amber } = nightColors;
  return (
    <>
      <SignalsChart evidence={evidence} formatClock={formatClock} strings={strings} />
      <ChartLegend
        items={[
          { label: strings.nightSignalsMovementLegend, color: cyan, width: 12, height: 4 },
          { label: strings.nightSignalsSnoreLegend, color: amber, width: 9, height: 9 },
          ...(evidence.recordedMinutes === null
            ? []
            : [{ label: strings.nightSignalsRecordingLegend, color: cyan, width: 10, height: 4 }]),
        ]}
      />
      <Note>{strings.nightSignalsBinNote}</Note>
      {restEstimate ? (
        <RestEstimateBox rest={restEstimate} formatClock={formatClock} strings={strings} />
      ) : null}
      <SignalsFigures {...props} />
      {firstSnoreAt !== null && lastSnoreAt !== null ? (
        <Note>
          {clockRange(strings.nightSignalsSnoreSpan, formatClock, firstSnoreAt, lastSnoreAt)}
        </Note>
      ) : null}
      {soundWithMovementMinutes > 0 ? (
        <Note>
          {fill(strings.nightSignalsOverlap, {
            minutes: minutesText(soundWithMovementMinutes),
          })}
        </Note>
      ) : null}
      {hasMotion ? (
        <QuietBox evidence={evidence} formatClock={formatClock} strings={strings} />
      ) : null}
      <Note>{strings.nightSignalsCaution}</Note>
      {hasMotion ? null : <Note>{strings.nightSignalsNoMotion}</Note>}
      {props.hasUnknownRecordingDuration ? (
        <Note>{strings.nightSignalsUnknownDuration}</Note>
      ) : null}
      {props.recordingIsPartial ? <Note>{strings.recordingPartialNote}</Note> : null}
      {evidence.audioAnalysisStatus ? (
        <AudioAnalysisBox
          status={evidence.audioAnalysisStatus}
          minutes={evidence.analyzedAudioMinutes}
          strings={strings}
        />
      ) : null}
    </>
  );
}

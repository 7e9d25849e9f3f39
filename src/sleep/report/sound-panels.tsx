import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he, type Strings } from '@/i18n/he';
import { Row, StatTile, Txt } from '@/ui';
import type { NightAudioAnalysis } from '../sound/night-audio';
import type { NightEvidence } from './evidence/night-evidence';
import { minutesText } from './minutes-text';
import { Note, Panel } from './panel';

const STATUSES = {
  complete: 'nightAudioAnalysisComplete',
  partial: 'nightAudioAnalysisPartial',
  unavailable: 'nightAudioAnalysisUnavailable',
} as const satisfies Record<NightAudioAnalysis['status'], keyof Strings['sleep']>;

type AudioAnalysisPanelProps = {
  status: NightAudioAnalysis['status'];
  minutes: number | null;
};

/** How much of the recordings was analysed. */
export function AudioAnalysisPanel({ status, minutes }: AudioAnalysisPanelProps) {
  const { sleep } = he;
  return (
    <Panel testID="night-audio-analysis-status">
      <Txt variant="bodySm" weight="bold">
        {sleep.nightAudioAnalysisTitle}
      </Txt>
      <Txt variant="bodySm">{sleep[STATUSES[status]]}</Txt>
      {minutes ? (
        <Note>{fill(sleep.nightAudioAnalysisCoverage, { minutes: minutesText(minutes) })}</Note>
      ) : null}
      {status === 'complete' ? null : <Note>{sleep.nightAudioAnalysisPartialNote}</Note>}
    </Panel>
  );
}

type RhythmPanelProps = { rhythm: NightEvidence['acousticRhythm'] };

/** The rhythm of a regular sound. It may be breathing, but the breathing rate is not measured. */
export function RhythmPanel({ rhythm }: RhythmPanelProps) {
  const { sleep } = he;
  return (
    <Panel testID="night-acoustic-rhythm">
      <StatTile
        label={sleep.nightAcousticRhythmTitle}
        value={rhythm ? formatNumber(rhythm.cyclesPerMinute, 1) : sleep.nightSignalsUnavailable}
        unit={rhythm ? sleep.nightAcousticRhythmUnit : undefined}
      />
      <Note>
        {rhythm
          ? fill(sleep.nightAcousticRhythmQuality, {
              minutes: formatNumber(rhythm.supportedMinutes),
            })
          : sleep.nightAcousticRhythmUnavailable}
      </Note>
      <Note>{sleep.nightAcousticRhythmNote}</Note>
      <Row justify="space-between" wrap>
        <Txt variant="bodySm" weight="bold">
          {sleep.nightSignalsBreathingRate}
        </Txt>
        <Txt variant="bodySm" weight="bold">
          {sleep.nightSignalsNotMeasured}
        </Txt>
      </Row>
      <Note>{sleep.nightSignalsBreathingNote}</Note>
    </Panel>
  );
}

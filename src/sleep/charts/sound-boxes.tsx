import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { Row, StatTile, Txt } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';
import { minutesText } from '../minutes-text';
import type { NightAudioAnalysis } from '../night-audio';
import { NightBox, Note } from './night-box';

const STATUSES = {
  complete: 'nightAudioAnalysisComplete',
  partial: 'nightAudioAnalysisPartial',
  unavailable: 'nightAudioAnalysisUnavailable',
} as const satisfies Record<NightAudioAnalysis['status'], keyof Strings['sleep']>;

type AudioAnalysisBoxProps = {
  status: NightAudioAnalysis['status'];
  minutes: number | null;
  strings: Strings['sleep'];
};

/** How much of the recordings was listened to. */
export function AudioAnalysisBox({ status, minutes, strings }: AudioAnalysisBoxProps) {
  return (
    <NightBox testID="night-audio-analysis-status">
      <Txt variant="bodySm" weight="bold">
        {strings.nightAudioAnalysisTitle}
      </Txt>
      <Txt variant="bodySm">{strings[STATUSES[status]]}</Txt>
      {minutes ? (
        <Note>{fill(strings.nightAudioAnalysisCoverage, { minutes: minutesText(minutes) })}</Note>
      ) : null}
      {status === 'complete' ? null : <Note>{strings.nightAudioAnalysisPartialNote}</Note>}
    </NightBox>
  );
}

type RhythmBoxProps = { rhythm: NightEvidence['acousticRhythm']; strings: Strings['sleep'] };

/** A sound that comes again and again may be breath, but no phone measures breathing. */
export function RhythmBox({ rhythm, strings }: RhythmBoxProps) {
  return (
    <NightBox testID="night-acoustic-rhythm">
      <StatTile
        label={strings.nightAcousticRhythmTitle}
        value={rhythm ? formatNumber(rhythm.cyclesPerMinute, 1) : strings.nightSignalsUnavailable}
        unit={rhythm ? strings.nightAcousticRhythmUnit : undefined}
      />
      <Note>
        {rhythm
          ? fill(strings.nightAcousticRhythmQuality, {
              minutes: formatNumber(rhythm.supportedMinutes),
            })
          : strings.nightAcousticRhythmUnavailable}
      </Note>
      <Note>{strings.nightAcousticRhythmNote}</Note>
      <Row justify="space-between" wrap>
        <Txt variant="bodySm" weight="bold">
          {strings.nightSignalsBreathingRate}
        </Txt>
        <Txt variant="bodySm" weight="bold">
          {strings.nightSignalsNotMeasured}
        </Txt>
      </Row>
      <Note>{strings.nightSignalsBreathingNote}</Note>
    </NightBox>
  );
}

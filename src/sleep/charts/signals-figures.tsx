import { fill } from '@/i18n/fill';
import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';
import { timeFigure } from '../minutes-text';

export type RecordingState = {
  /** The day has a recording, be its length known or not. */
  hasRecordingFile: boolean;
  hasUnknownRecordingDuration: boolean;
};

type SignalsFiguresProps = RecordingState & {
  evidence: NightEvidence;
  strings: Strings['sleep'];
};

export function SignalsFigures({
  evidence,
  hasRecordingFile,
  hasUnknownRecordingDuration,
  strings,
}: SignalsFiguresProps) {
  const { motionMeasuredMinutes, recordedMinutes, snoreDetectedSeconds, snoreEpisodes } = evidence;
  const unavailable = { value: strings.nightSignalsUnavailable };
  const unmarked = { value: strings.nightSignalsUnmarked };

  const recorded = () => {
    if (recordedMinutes === null) {
      return hasRecordingFile ? { value: strings.nightSignalsUnknown } : unavailable;
    }
    const figure = timeFigure(recordedMinutes);
    if (!hasUnknownRecordingDuration) return figure;
    return { ...figure, value: fill(strings.nightSignalsAtLeast, { value: figure.value }) };
  };
  const snored = () => {
    if (snoreDetectedSeconds === null) return unmarked;
    return snoreDetectedSeconds < 60
      ? timeFigure(Math.round(snoreDetectedSeconds), 'seconds')
      : timeFigure(snoreDetectedSeconds / 60);
  };
  return (
    <AdaptiveGrid minItemWidth={134} gap={space.sm}>
      <StatTile
        label={strings.nightSignalsMovementMinutes}
        {...(motionMeasuredMinutes > 0 ? timeFigure(evidence.movementMinutes) : unavailable)}
      />
      <StatTile label={strings.nightSignalsRecordedMinutes} {...recorded()} />
      <StatTile label={strings.nightSignalsSnoreDuration} {...snored()} />
      <StatTile
        label={strings.nightSignalsSnoreEpisodes}
        value={snoreEpisodes ?? strings.nightSignalsUnmarked}
      />
    </AdaptiveGrid>
  );
}

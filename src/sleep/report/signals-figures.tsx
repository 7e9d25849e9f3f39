import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space } from '@/ui';
import type { NightEvidence } from './evidence/night-evidence';
import { minutesFigure, timeFigure } from './minutes-text';

export type RecordingState = {
  /** Also true for a recording of unknown length. */
  hasRecordingFile: boolean;
  hasUnknownRecordingDuration: boolean;
};

type SignalsFiguresProps = RecordingState & {
  evidence: NightEvidence;
};

/** The tiles below the signals chart: minutes of movement, recording and snoring. */
export function SignalsFigures({
  evidence,
  hasRecordingFile,
  hasUnknownRecordingDuration,
}: SignalsFiguresProps) {
  const { sleep } = he;
  const { motionMeasuredMinutes, recordedMinutes, snoreDetectedSeconds, snoreEpisodes } = evidence;
  const unavailable = { value: sleep.nightSignalsUnavailable };
  const unmarked = { value: sleep.nightSignalsUnmarked };

  const recorded = () => {
    if (recordedMinutes === null) {
      return hasRecordingFile ? { value: sleep.nightSignalsUnknown } : unavailable;
    }
    const figure = minutesFigure(recordedMinutes);
    if (!hasUnknownRecordingDuration) return figure;
    return { ...figure, value: fill(sleep.nightSignalsAtLeast, { value: figure.value }) };
  };
  const snored = () => {
    if (snoreDetectedSeconds === null) return unmarked;
    return snoreDetectedSeconds < 60
      ? timeFigure(Math.round(snoreDetectedSeconds), 'seconds')
      : minutesFigure(snoreDetectedSeconds / 60);
  };
  return (
    <AdaptiveGrid minItemWidth={134} gap={space.sm}>
      <StatTile
        label={sleep.nightSignalsMovementMinutes}
        {...(motionMeasuredMinutes > 0 ? minutesFigure(evidence.movementMinutes) : unavailable)}
      />
      <StatTile label={sleep.nightSignalsRecordedMinutes} {...recorded()} />
      <StatTile label={sleep.nightSignalsSnoreDuration} {...snored()} />
      <StatTile
        label={sleep.nightSignalsSnoreEpisodes}
        value={snoreEpisodes ?? sleep.nightSignalsUnmarked}
      />
    </AdaptiveGrid>
  );
}

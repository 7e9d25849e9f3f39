import { counted } from '@/i18n/counted';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';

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
  const { minutesUnit, nightSignalsUnavailable, nightSignalsUnmarked } = strings;

  const recorded = () => {
    if (recordedMinutes === null) {
      return hasRecordingFile ? strings.nightSignalsUnknown : nightSignalsUnavailable;
    }
    const value = formatNumber(recordedMinutes, 1);
    return hasUnknownRecordingDuration ? fill(strings.nightSignalsAtLeast, { value }) : value;
  };
  const snored = () => {
    if (snoreDetectedSeconds === null) return nightSignalsUnmarked;
    if (snoreDetectedSeconds < 60) return counted(Math.round(snoreDetectedSeconds), 'seconds');
    return `${formatNumber(snoreDetectedSeconds / 60, 1)} ${minutesUnit}`;
  };
  const isMeasured = motionMeasuredMinutes > 0;
  return (
    <AdaptiveGrid minItemWidth={134} gap={space.sm}>
      <StatTile
        label={strings.nightSignalsMovementMinutes}
        value={isMeasured ? formatNumber(evidence.movementMinutes, 1) : nightSignalsUnavailable}
        unit={isMeasured ? minutesUnit : undefined}
      />
      <StatTile
        label={strings.nightSignalsRecordedMinutes}
        value={recorded()}
        unit={recordedMinutes === null ? undefined : minutesUnit}
      />
      <StatTile label={strings.nightSignalsSnoreDuration} value={snored()} />
      <StatTile
        label={strings.nightSignalsSnoreEpisodes}
        value={snoreEpisodes ?? nightSignalsUnmarked}
      />
    </AdaptiveGrid>
  );
}

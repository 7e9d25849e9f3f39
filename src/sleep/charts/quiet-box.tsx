import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space, Txt } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';
import { clockRange, type FormatClock } from './clock-range';
import { NightBox, Note } from './night-box';

type QuietBoxProps = {
  evidence: NightEvidence;
  formatClock: FormatClock;
  strings: Strings['sleep'];
};

export function QuietBox({ evidence, formatClock, strings }: QuietBoxProps) {
  const { audioSupportedQuietMinutes, longestAudioSupportedQuiet } = evidence;
  const quiet = formatNumber(evidence.quietMeasuredMinutes, 1);
  const isSupported = audioSupportedQuietMinutes > 0;
  return (
    <NightBox testID="night-combined-rest-summary">
      <Txt weight="bold">{strings.nightRestTitle}</Txt>
      <AdaptiveGrid minItemWidth={134} gap={space.sm}>
        <StatTile label={strings.nightRestQuietMinutes} value={quiet} unit={strings.minutesUnit} />
        <StatTile
          label={strings.nightRestLongestQuiet}
          value={formatNumber(evidence.longestQuietMinutes, 1)}
          unit={strings.minutesUnit}
        />
        <StatTile
          label={strings.nightRestAudioSupported}
          value={
            isSupported ? formatNumber(audioSupportedQuietMinutes, 1) : strings.nightSignalsUnmarked
          }
          unit={isSupported ? strings.minutesUnit : undefined}
        />
      </AdaptiveGrid>
      {longestAudioSupportedQuiet ? (
        <Note>
          {clockRange(
            strings.nightRestAudioSupportedSpan,
            formatClock,
            longestAudioSupportedQuiet.startedAt,
            longestAudioSupportedQuiet.endedAt,
          )}
        </Note>
      ) : null}
      <Note>
        {fill(strings.nightRestInterpretation, {
          quiet,
          snore: formatNumber(evidence.quietWithSnoreMinutes, 1),
          overlap: formatNumber(evidence.soundWithMovementMinutes, 1),
        })}
      </Note>
      <Note>{strings.nightRestNote}</Note>
    </NightBox>
  );
}

import { fill } from '@/i18n/fill';
import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space, Txt } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';
import { minutesText, timeFigure } from '../minutes-text';
import { clockRange, type FormatClock } from './clock-range';
import { NightBox, Note } from './night-box';

type QuietBoxProps = {
  evidence: NightEvidence;
  formatClock: FormatClock;
  strings: Strings['sleep'];
};

export function QuietBox({ evidence, formatClock, strings }: QuietBoxProps) {
  const { audioSupportedQuietMinutes, longestAudioSupportedQuiet } = evidence;
  const quiet = minutesText(evidence.quietMeasuredMinutes);
  return (
    <NightBox testID="night-combined-rest-summary">
      <Txt weight="bold">{strings.nightRestTitle}</Txt>
      <AdaptiveGrid minItemWidth={134} gap={space.sm}>
        <StatTile
          label={strings.nightRestQuietMinutes}
          {...timeFigure(evidence.quietMeasuredMinutes)}
        />
        <StatTile
          label={strings.nightRestLongestQuiet}
          {...timeFigure(evidence.longestQuietMinutes)}
        />
        <StatTile
          label={strings.nightRestAudioSupported}
          {...(audioSupportedQuietMinutes > 0
            ? timeFigure(audioSupportedQuietMinutes)
            : { value: strings.nightSignalsUnmarked })}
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
          snore: minutesText(evidence.quietWithSnoreMinutes),
          overlap: minutesText(evidence.soundWithMovementMinutes),
        })}
      </Note>
      <Note>{strings.nightRestNote}</Note>
    </NightBox>
  );
}

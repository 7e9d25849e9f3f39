import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space, Txt } from '@/ui';
import { clockRange, type FormatClock } from './charts/clock-range';
import type { NightEvidence } from './evidence/night-evidence';
import { minutesFigure, minutesText } from './minutes-text';
import { Note, Panel } from './panel';

type QuietPanelProps = {
  evidence: NightEvidence;
  formatClock: FormatClock;
};

/** The time without movement, and the part of it that snoring supports as rest. */
export function QuietPanel({ evidence, formatClock }: QuietPanelProps) {
  const { sleep } = he;
  const { audioSupportedQuietMinutes, longestAudioSupportedQuiet } = evidence;
  return (
    <Panel testID="night-combined-rest-summary">
      <Txt weight="bold">{sleep.nightRestTitle}</Txt>
      <AdaptiveGrid minItemWidth={134} gap={space.sm}>
        <StatTile
          label={sleep.nightRestQuietMinutes}
          {...minutesFigure(evidence.quietMeasuredMinutes)}
        />
        <StatTile
          label={sleep.nightRestLongestQuiet}
          {...minutesFigure(evidence.longestQuietMinutes)}
        />
        <StatTile
          label={sleep.nightRestAudioSupported}
          {...(audioSupportedQuietMinutes > 0
            ? minutesFigure(audioSupportedQuietMinutes)
            : { value: sleep.nightSignalsUnmarked })}
        />
      </AdaptiveGrid>
      {longestAudioSupportedQuiet ? (
        <Note>
          {clockRange(
            sleep.nightRestAudioSupportedSpan,
            formatClock,
            longestAudioSupportedQuiet.startedAt,
            longestAudioSupportedQuiet.endedAt,
          )}
        </Note>
      ) : null}
      <Note>
        {fill(sleep.nightRestInterpretation, {
          quiet: minutesText(evidence.quietMeasuredMinutes),
          snore: minutesText(evidence.quietWithSnoreMinutes),
          overlap: minutesText(evidence.soundWithMovementMinutes),
        })}
      </Note>
      <Note>{sleep.nightRestNote}</Note>
    </Panel>
  );
}

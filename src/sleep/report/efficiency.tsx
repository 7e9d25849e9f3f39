/*
 * Renders the sleep quality panel for one night. Whether `efficiency` is null decides the label,
 * the value and the closing note. With a number, the panel also shows a progress bar and a
 * sentence about the time asleep and the awakenings; without one, both are left out.
 */
import { fill } from '@/i18n/fill';
import { formatHoursMinutes, formatNumber, formatPercent, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ProgressBar, Row, Stack, space, Txt, useTheme } from '@/ui';
import type { SleepNight } from '../to-sleep-night';
import { Note, Panel } from './panel';

type EfficiencyProps = {
  /**
   * Used only when the efficiency is known, so with a null efficiency these two values have no
   * effect on the panel.
   */
  night: Pick<SleepNight, 'asleepMinutes' | 'awakenings'>;
  /** In percent; null if it can't be estimated. */
  efficiency: number | null;
};

/** The sleep efficiency of a night, or a note that it can't be estimated. */
export function Efficiency({ night, efficiency }: EfficiencyProps) {
  const { sleep } = he;
  const { colors } = useTheme();
  // Compares with null rather than testing truthiness, so an efficiency of 0 is still shown as a
  // known value with an empty bar. The percentage is divided by 100 below: 87 becomes the ratio
  // 0.87.
  const isKnown = efficiency !== null;
  return (
    <Stack gap={space.sm}>
      <Txt variant="h3" weight="bold">
        {sleep.sleepQualityTitle}
      </Txt>
      <Panel padding={space.lg}>
        <Row wrap justify="space-between">
          <Txt>{isKnown ? sleep.sleepQualityEstimate : sleep.sleepQualityUnavailable}</Txt>
          <Txt variant="h3" weight="black" accessibilityRole="text">
            {isKnown ? ltr(formatPercent(efficiency / 100)) : sleep.nightTimeUnknown}
          </Txt>
        </Row>
        {isKnown ? (
          <>
            <ProgressBar
              ratio={efficiency / 100}
              height={9}
              color={colors.domainSleep}
              accessibilityLabel={sleep.sleepQualityEstimate}
            />
            <Txt variant="bodySm">
              {fill(sleep.sleepQualityContext, {
                duration: formatHoursMinutes(night.asleepMinutes),
                awakenings: formatNumber(night.awakenings),
              })}
            </Txt>
          </>
        ) : null}
        <Note>{isKnown ? sleep.sleepQualityEstimateNote : sleep.sleepQualityUnavailableNote}</Note>
      </Panel>
    </Stack>
  );
}

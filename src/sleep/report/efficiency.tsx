import { formatPercent, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ProgressBar, Row, Stack, space, Txt, useTheme } from '@/ui';
import { Panel } from './panel';

/** In percent. */
export function Efficiency({ efficiency }: { efficiency: number }) {
  const { sleep } = he;
  const { colors } = useTheme();
  const ratio = efficiency / 100;
  return (
    <Stack gap={space.sm}>
      <Txt variant="h3" weight="bold">
        {sleep.sleepQualityTitle}
      </Txt>
      <Panel padding={space.lg}>
        <Row wrap justify="space-between">
          <Txt>{sleep.sleepQualityEstimate}</Txt>
          <Txt variant="h3" weight="black" accessibilityRole="text">
            {ltr(formatPercent(ratio))}
          </Txt>
        </Row>
        <ProgressBar
          ratio={ratio}
          height={9}
          color={colors.domainSleep}
          accessibilityLabel={sleep.sleepQualityEstimate}
        />
        <Txt variant="caption" tone="muted">
          {sleep.sleepQualityEstimateNote}
        </Txt>
      </Panel>
    </Stack>
  );
}

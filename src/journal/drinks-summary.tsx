import { formatVolume } from '@/i18n/format';
import { he } from '@/i18n/he';
import { hydrationProgress } from '@/store/hydration';
import { Badge, Card, Divider, ProgressBar, Row, Stack, Txt, useTheme } from '@/ui';
import type { JournalDay } from './read-journal';

/** The day's drinks compared with the goal, and the estimated water in food. */
export function DrinksSummary({ day: { hydration, goals } }: { day: JournalDay }) {
  const { common, hydration: texts, journal } = he;
  const { colors } = useTheme();
  const { beveragesMl, estimatedFoodWaterMl, totalWaterAllSourcesMl } = hydration;
  const lines = [
    [journal.plainWater, formatVolume(hydration.plainWaterMl)],
    [
      journal.fromFood,
      estimatedFoodWaterMl === null ? common.noData : formatVolume(estimatedFoodWaterMl),
    ],
    [
      journal.totalWater,
      totalWaterAllSourcesMl === null
        ? journal.noFoodWaterEstimate
        : formatVolume(totalWaterAllSourcesMl),
    ],
  ];
  return (
    <Card>
      <Stack>
        <Row wrap justify="space-between">
          <Txt weight="bold">{journal.drinksFromBeverages}</Txt>
          <Txt variant="h2" weight="black" accessibilityRole="text">
            {formatVolume(beveragesMl)}
          </Txt>
        </Row>
        <ProgressBar
          ratio={hydrationProgress(hydration, { beveragesMl: goals.waterMl }).ratio}
          color={colors.domainWater}
          accessibilityLabel={journal.drinksFromBeverages}
        />
        <Divider />
        {lines.map(([label, value]) => (
          <Row key={label} wrap justify="space-between">
            <Txt variant="bodySm" tone="muted">
              {label}
            </Txt>
            <Txt variant="bodySm" weight="medium" style={{ flexShrink: 1 }}>
              {value}
            </Txt>
          </Row>
        ))}
        {hydration.duplicatesSkipped > 0 ? (
          <Badge tone="info" icon="⇄" label={texts.linkedToMeal} />
        ) : null}
      </Stack>
    </Card>
  );
}

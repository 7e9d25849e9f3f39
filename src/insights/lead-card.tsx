import { fill } from '@/i18n/fill';
import { formatDateRange } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Badge, Card, Row, Stack, space, Txt } from '@/ui';
import type { InsightsData } from './read-insights';

/** The period, and how many of its days have data. */
export function LeadCard({ data }: { data: InsightsData }) {
  const { uxRefresh } = he;
  const { periods, stepsComparison, sleepComparison } = data;
  const total = periods.currentDays.length;
  const steps = { count: stepsComparison.currentCount, total };
  const sleep = { count: sleepComparison.currentCount, total };
  return (
    <Card variant="brand">
      <Stack>
        <Txt variant="caption" tone="onBrandMuted">
          {formatDateRange(periods.from, periods.to)}
        </Txt>
        <Stack gap={space.xs}>
          <Txt variant="h2" weight="bold" tone="onBrand">
            {uxRefresh.insightHeroTitle}
          </Txt>
          <Txt variant="bodySm" tone="onBrandMuted">
            {uxRefresh.insightHeroBody}
          </Txt>
        </Stack>
        <Row wrap>
          <Badge label={fill(uxRefresh.insightStepCoverage, steps)} />
          <Badge label={fill(uxRefresh.insightSleepCoverage, sleep)} />
        </Row>
      </Stack>
    </Card>
  );
}

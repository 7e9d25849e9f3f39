import { fill } from '@/i18n/fill';
import { formatDateRange } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Badge, Card, Row, Stack, space, Txt } from '@/ui';
import { changeInWords } from './measures';
import type { InsightsData } from './read-insights';

type Comparisons = Pick<InsightsData, 'stepsComparison' | 'sleepComparison'>;

/** What can be said of the period, each in a sentence of its own. */
function whatMoved({ stepsComparison, sleepComparison }: Comparisons): string[] {
  const { insights, tabs } = he;
  const sentences = [
    { name: tabs.steps, focus: 'steps', comparison: stepsComparison } as const,
    { name: tabs.sleep, focus: 'sleep', comparison: sleepComparison } as const,
  ].flatMap(({ name, focus, comparison }) => {
    const sentence = changeInWords(focus, comparison);
    if (!sentence) return [];
    return comparison.direction === 'same' ? `${name}: ${sentence}` : sentence;
  });
  return sentences.length > 0 ? sentences : [insights.minimumComparison];
}

export function LeadCard({ data }: { data: InsightsData }) {
  const { uxRefresh } = he;
  const { periods, stepsComparison, sleepComparison } = data;
  const total = periods.currentDays.length;
  const isWhole = Math.min(stepsComparison.currentCount, sleepComparison.currentCount) === total;
  return (
    <Card variant="brand">
      <Stack>
        <Row wrap justify="space-between" gap={space.xs}>
          <Txt variant="bodySm" tone="onBrandMuted" role="heading" aria-level={2}>
            {uxRefresh.insightHeroTitle}
          </Txt>
          <Txt variant="caption" tone="onBrandMuted">
            {formatDateRange(periods.from, periods.to)}
          </Txt>
        </Row>
        <Stack gap={space.xs}>
          {whatMoved(data).map((sentence) => (
            <Txt key={sentence} weight="bold" tone="onBrand">
              {sentence}
            </Txt>
          ))}
        </Stack>
        <Row wrap>
          <Badge
            label={fill(uxRefresh.insightStepCoverage, {
              count: stepsComparison.currentCount,
              total,
            })}
          />
          <Badge
            label={fill(uxRefresh.insightSleepCoverage, {
              count: sleepComparison.currentCount,
              total,
            })}
          />
        </Row>
        {/* More days would tell more, unless there are none to add. */}
        {isWhole ? null : (
          <Txt variant="caption" tone="onBrandMuted">
            {uxRefresh.insightHeroBody}
          </Txt>
        )}
      </Stack>
    </Card>
  );
}

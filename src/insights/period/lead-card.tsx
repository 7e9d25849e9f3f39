import { fill } from '@/i18n/fill';
import { formatDateRange } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import { useApp } from '@/shell/use-app';
import { Badge, Card, Row, Stack, space, Txt } from '@/ui';
import { changeInWords } from './measures';
import type { InsightsData } from './read-insights';

type Comparisons = Pick<InsightsData, 'stepsComparison' | 'sleepComparison'>;

/** What can be said of the period, each in a sentence of its own. */
function whatMoved({ stepsComparison, sleepComparison }: Comparisons, strings: Strings): string[] {
  const { insights, tabs } = strings;
  const sentences = [
    { name: tabs.steps, focus: 'steps', comparison: stepsComparison } as const,
    { name: tabs.sleep, focus: 'sleep', comparison: sleepComparison } as const,
  ].flatMap(({ name, focus, comparison }) => {
    if (comparison.direction === 'insufficient') return [];
    const sentence = changeInWords(focus, comparison, strings);
    return comparison.direction === 'same' ? `${name}: ${sentence}` : sentence;
  });
  return sentences.length > 0 ? sentences : [insights.minimumComparison];
}

export function LeadCard({ data }: { data: InsightsData }) {
  const { strings } = useApp();
  const { uxRefresh } = strings;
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
          {whatMoved(data, strings).map((sentence) => (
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

import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { addDays } from '@/store/days';
import { Card, Row, Stack, space, Txt } from '@/ui';
import type { Period } from './period-chips';
import { WeightChart } from './weight-chart';
import { summarizeWeightTrend, type WeightPoint, weightPointsInPeriod } from './weight-timeline';
import { formatWeightChange } from './weight-unit';

type TrendCardProps = { timeline: readonly WeightPoint[]; period: Period };

/** The weight chart of the selected period, with the change and the weekly pace. */
export function TrendCard({ timeline, period }: TrendCardProps) {
  const { today } = useApp();
  const { change, pace, pacePending } = he.weightTracking;
  const points = weightPointsInPeriod(timeline, today, period);
  const { changeKg, weeklyKg } = summarizeWeightTrend(points);
  const changeText = changeKg === null ? null : formatWeightChange(changeKg);
  const emptyStart = period === 'all' ? today : addDays(today, 1 - period);
  return (
    <Card>
      <Stack>
        <WeightChart points={points} start={points[0]?.date ?? emptyStart} change={changeText} />
        <HideableNumbers>
          <Row wrap gap={space.xl} align="flex-start">
            <Figure label={change} value={changeText} />
            <Figure label={pace} value={weeklyKg === null ? null : formatWeightChange(weeklyKg)} />
          </Row>
          {weeklyKg === null ? (
            <Txt variant="caption" tone="muted">
              {pacePending}
            </Txt>
          ) : null}
        </HideableNumbers>
      </Stack>
    </Card>
  );
}

function Figure({ label, value }: { label: string; value: string | null }) {
  const { common } = he;
  return (
    <Stack gap={2} style={{ flexGrow: 1, flexBasis: 130 }}>
      <Txt variant="bodySm" tone="muted">
        {label}
      </Txt>
      {value === null ? (
        <Txt weight="bold" tone="muted">
          {common.noData}
        </Txt>
      ) : (
        <Txt variant="h3" weight="black" accessibilityRole="text">
          {value}
        </Txt>
      )}
    </Stack>
  );
}

import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { addDays } from '@/store/days';
import { Card, Chip, Row, Stack, space, Txt } from '@/ui';
import { WeightChart } from './weight-chart';
import { summarizeWeightTrend, type WeightPoint, weightPointsInPeriod } from './weight-timeline';
import { formatWeightChange } from './weight-unit';

const PERIODS = [30, 90, 'all'] as const;
export type Period = (typeof PERIODS)[number];

type TrendSectionProps = {
  timeline: readonly WeightPoint[];
  period: Period;
  onPeriod: (period: Period) => void;
};

/** Where the weight is going, in the period of one's choice. */
export function TrendSection({ timeline, period, onPeriod }: TrendSectionProps) {
  const { today } = useApp();
  const { period30, period90, periodAll, change, pace, pacePending } = he.weightTracking;
  const labels = { 30: period30, 90: period90, all: periodAll };
  const points = weightPointsInPeriod(timeline, today, period);
  const { changeKg, weeklyKg } = summarizeWeightTrend(points);
  const changeText = changeKg === null ? null : formatWeightChange(changeKg);
  const emptyStart = period === 'all' ? today : addDays(today, 1 - period);
  return (
    <Stack>
      <Row wrap>
        {PERIODS.map((choice) => (
          <Chip
            key={choice}
            label={labels[choice]}
            selected={choice === period}
            onPress={() => onPeriod(choice)}
          />
        ))}
      </Row>
      <Card>
        <Stack>
          <WeightChart points={points} start={points[0]?.date ?? emptyStart} change={changeText} />
          <HideableNumbers>
            <Row wrap gap={space.xl} align="flex-start">
              <Figure label={change} value={changeText} />
              <Figure
                label={pace}
                value={weeklyKg === null ? null : formatWeightChange(weeklyKg)}
              />
            </Row>
            {weeklyKg === null ? (
              <Txt variant="caption" tone="muted">
                {pacePending}
              </Txt>
            ) : null}
          </HideableNumbers>
        </Stack>
      </Card>
    </Stack>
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

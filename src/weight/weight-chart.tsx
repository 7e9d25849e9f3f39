import { counted } from '@/i18n/counted';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { axisDate } from '@/screen/axis-dates';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { type DateKey, diffDays } from '@/store/days';
import { ChartFrame, LineChart, type LinePoint, useTheme } from '@/ui';
import type { WeightPoint } from './weight-timeline';
import { WEIGHT_UNIT } from './weight-unit';

/** The line has a gap where measurements are further apart. */
const MAX_GAP_DAYS = 14;

export function linePoints(points: readonly WeightPoint[]): LinePoint[] {
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) return [];
  const shownDays = diffDays(first.date, last.date);
  let previous = 0;
  return points.map((point) => {
    const t = diffDays(first.date, point.date);
    const breakBefore = t - previous > MAX_GAP_DAYS;
    previous = t;
    const isEnd = point === first || point === last;
    return {
      key: point.id,
      t,
      value: point.valueKg,
      breakBefore,
      label: isEnd ? axisDate(point.date, shownDays) : undefined,
    };
  });
}

type WeightChartProps = {
  points: readonly WeightPoint[];
  start: DateKey;
  /** The formatted change in the period; null with too few measurements. */
  change: string | null;
};

export function WeightChart({ points, start, change }: WeightChartProps) {
  const { today } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { weightTracking } = he;
  const { colors } = useTheme();
  const frame = {
    title: weightTracking.chartTitle,
    unit: WEIGHT_UNIT,
    period: `${formatDate(start)} ${weightTracking.rangeTo} ${formatDate(today)}`,
  };
  if (hidesNumbers) {
    const { weightHidden } = he.today;
    return (
      <ChartFrame
        {...frame}
        hasData={false}
        emptyText={weightHidden}
        accessibleSummary={weightHidden}
      >
        {null}
      </ChartFrame>
    );
  }
  const measurements = counted(points.length, 'measurements');
  return (
    <ChartFrame
      {...frame}
      hasData={points.length > 0}
      emptyText={weightTracking.chartEmpty}
      accessibleSummary={
        change ? `${measurements}. ${weightTracking.change}: ${change}` : measurements
      }
    >
      <LineChart height={180} color={colors.action} points={linePoints(points)} />
    </ChartFrame>
  );
}

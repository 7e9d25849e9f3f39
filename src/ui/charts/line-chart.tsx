import { Path, Rect } from 'react-native-svg';
import { useTheme, withAlpha } from '../theme';
import { ChartCanvas } from './canvas';
import { ChartAxis } from './labels';
import { CHART_WIDTH, type ChartDirection } from './layout';
import { type LinePoint, lineChartLayout, type ReferenceBand } from './line-layout';

type LineChartProps = {
  /** In the order in which the line joins them. */
  points: readonly LinePoint[];
  height?: number;
  color?: string;
  direction?: ChartDirection;
  /** The range of normal values. Drawn only if both limits are known. */
  referenceBand?: ReferenceBand;
};

export function LineChart({
  points,
  height = 160,
  color,
  direction,
  referenceBand,
}: LineChartProps) {
  const { colors } = useTheme();
  if (points.length === 0) return null;
  const line = color ?? colors.domainLabs;
  const layout = lineChartLayout(points, height, direction, referenceBand);
  const labels = layout.points.flatMap(({ key, label, x }) =>
    label ? [{ key, text: label, x, color: colors.textMuted }] : [],
  );
  const dots = layout.dots.map(({ x, y }) => `M ${x} ${y} h 0.01`).join(' ');
  return (
    <ChartCanvas
      height={height}
      labels={<ChartAxis labels={labels} y={height - 4} height={height} size={10} />}
    >
      {layout.band ? (
        <Rect
          x={0}
          y={layout.band.y}
          width={CHART_WIDTH}
          height={layout.band.height}
          fill={withAlpha(colors.success, 0.12)}
        />
      ) : null}
      {layout.segments.map((path) => (
        <Path
          key={path}
          d={path}
          stroke={line}
          strokeWidth={2.5}
          strokeLinecap="round"
          fill="none"
        />
      ))}
      <Dots path={dots} radius={5} color={line} />
      <Dots path={dots} radius={2} color={colors.surface} />
    </ChartCanvas>
  );
}

type DotsProps = { path: string; radius: number; color: string };

/** All dots as the round ends of one path: an element for each is slow in a screen full of charts. */
function Dots({ path, radius, color }: DotsProps) {
  return (
    <Path d={path} stroke={color} strokeWidth={2 * radius} strokeLinecap="round" fill="none" />
  );
}

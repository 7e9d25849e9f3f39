import { Circle, G, Path, Rect } from 'react-native-svg';
import { useTheme, withAlpha } from '../theme';
import { ChartCanvas } from './canvas';
import { ChartAxis, ChartLabel, useChartTextGrowth } from './labels';
import { CHART_WIDTH, type ChartDirection } from './layout';
import { type LinePoint, lineChartLayout, type ReferenceBand } from './line-layout';

type LineChartProps = {
  /** Joined in this order. */
  points: readonly LinePoint[];
  height?: number;
  color?: string;
  direction?: ChartDirection;
  /** Where values are as they should be; drawn only when both ends are known. */
  referenceBand?: ReferenceBand;
  /** Writes the highest and the lowest value beside their points, which `key` names. */
  formatValue?: (value: number, key: string) => string;
};

/** Between the middle of a point and the text that stands above or below it. */
const VALUE_GAP = 9;
const VALUE_HEIGHT = 10;
/** So that a text of six digits stays inside the drawing. */
const VALUE_MARGIN = 20;

export function LineChart({
  points,
  height = 160,
  color,
  direction,
  referenceBand,
  formatValue,
}: LineChartProps) {
  const { colors } = useTheme();
  const valueHeight = VALUE_HEIGHT * useChartTextGrowth();
  if (points.length === 0) return null;
  const line = color ?? colors.domainLabs;
  const layout = lineChartLayout(
    points,
    formatValue ? height - valueHeight : height,
    direction,
    referenceBand,
  );
  const labels = layout.points.flatMap(({ key, label, x }) =>
    label ? [{ key, text: label, x, color: colors.textMuted }] : [],
  );
  return (
    <ChartCanvas
      height={height}
      labels={
        <>
          <ChartAxis labels={labels} y={height - 4} height={height} size={10} />
          {formatValue
            ? layout.extremes.map(({ key, value, x, y }, index) => (
                <ChartLabel
                  key={key}
                  text={formatValue(value, key)}
                  x={Math.min(CHART_WIDTH - VALUE_MARGIN, Math.max(VALUE_MARGIN, x))}
                  y={index === 0 ? y - VALUE_GAP : y + VALUE_GAP + valueHeight}
                  height={height}
                  size={11}
                  color={colors.text}
                  bold
                />
              ))
            : null}
        </>
      }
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
      {layout.dots.map(({ key, x, y }) => (
        <G key={key}>
          <Circle cx={x} cy={y} r={5} fill={line} />
          <Circle cx={x} cy={y} r={2} fill={colors.surface} />
        </G>
      ))}
    </ChartCanvas>
  );
}

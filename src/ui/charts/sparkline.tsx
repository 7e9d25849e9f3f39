/*
 * Draws a line chart without axis or labels, marking only the last point. The layout is computed
 * in chart units, and the view box shrinks it to the final size.
 */
import Svg, { Circle, Path } from 'react-native-svg';
import { CHART_WIDTH } from './layout';
import type { LineChartProps } from './line-chart';
import { lineChartLayout } from './line-layout';

const WIDTH = 72;
const HEIGHT = 32;
/**
 * About 4.44 chart units per displayed unit. Stroke widths and the radius are multiplied by it to
 * undo the shrinking.
 */
const SCALE = CHART_WIDTH / WIDTH;

type SparklineProps = Pick<LineChartProps, 'points' | 'direction' | 'leastSpan'> & {
  color: string;
};

/** Where values are going, small enough to stand in a row of text, which says the rest. */
export function Sparkline({ points, color, direction, leastSpan }: SparklineProps) {
  const height = HEIGHT * SCALE;
  const layout = lineChartLayout(points, height, direction, leastSpan);
  // The last in the given order, whatever its time; undefined without points.
  const last = layout.points.at(-1);
  return (
    <Svg aria-hidden width={WIDTH} height={HEIGHT} viewBox={`0 0 ${CHART_WIDTH} ${height}`}>
      {layout.segments.map((path) => (
        <Path
          key={path}
          d={path}
          stroke={color}
          strokeWidth={2 * SCALE}
          strokeLinecap="round"
          strokeLinejoin="round"
          fill="none"
        />
      ))}
      {last ? <Circle cx={last.x} cy={last.y} r={3.5 * SCALE} fill={color} /> : null}
    </Svg>
  );
}

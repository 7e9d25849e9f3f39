import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { useTextGrowth } from '../text-growth';
import { fontFamily } from '../theme';
import { CHART_UNITS, type ChartUnits, withoutOverlap } from './layout';

const LINE_HEIGHT = 14;
/** From the top of a label's line to the baseline. */
const BASELINE = 10;
const LABEL_WIDTH = 96;
/** Limited, because larger text would not fit below the drawing. */
export const useChartTextGrowth = () => useTextGrowth(1.5);

const percent = (part: number, whole: number) => `${(part / whole) * 100}%` as const;

type ChartLabelProps = {
  text: string;
  /** The centre of the text. Without it, the text starts at the right edge. */
  x?: number;
  /** The baseline. */
  y: number;
  height: number;
  size: number;
  color: string;
  bold?: boolean;
  units?: ChartUnits;
  style?: StyleProp<TextStyle>;
};

/** Text over a drawing. Not an SVG text, in which Android renders Hebrew in the wrong order. */
export function ChartLabel({
  text,
  x,
  y,
  height,
  size,
  color,
  bold,
  units = CHART_UNITS,
  style,
}: ChartLabelProps) {
  const growth = useChartTextGrowth();
  const width = LABEL_WIDTH * growth;
  // Chart units count from the left, which is the end edge in a right-to-left layout.
  const place =
    x === undefined ? { start: 0 } : { end: percent(x, units.width), marginEnd: -width / 2, width };
  return (
    <Text
      numberOfLines={1}
      allowFontScaling={false}
      style={[
        styles.label,
        {
          top: percent(y, height),
          marginTop: -BASELINE * growth,
          lineHeight: LINE_HEIGHT * growth,
          fontSize: size * growth,
          color,
          fontFamily: bold ? fontFamily.bold : fontFamily.regular,
          textAlign: x === undefined ? 'start' : 'center',
        },
        place,
        style,
      ]}
    >
      {text}
    </Text>
  );
}

type AxisLabel = { key: string; text: string; x: number; color: string; bold?: boolean };

type ChartAxisProps = {
  labels: readonly AxisLabel[];
  y: number;
  height: number;
  size: number;
  units?: ChartUnits;
};

/** The labels of the time axis, without those that would overlap. */
export function ChartAxis({ labels, y, height, size, units }: ChartAxisProps) {
  const growth = useChartTextGrowth();
  // Lowered with the text size, so that larger text does not touch the drawing.
  const baseline = y + 4 * (growth - 1);
  return withoutOverlap(labels, size * growth, units).map(({ key, ...label }) => (
    <ChartLabel key={key} {...label} y={baseline} height={height} size={size} units={units} />
  ));
}

const styles = StyleSheet.create({
  label: { position: 'absolute', writingDirection: 'rtl', includeFontPadding: false },
});

import { StyleSheet } from 'react-native';
import { Line, Rect } from 'react-native-svg';
import { type Palette, useTheme, withAlpha } from '../theme';
import { ChartCanvas } from './canvas';
import { ChartAxis, ChartLabel } from './labels';
import { barChartLayout, CHART_WIDTH, type ChartDirection } from './layout';

type BarDatum = {
  key: string;
  label: string;
  /** Null is a day without data, drawn as a dashed outline. */
  value: number | null;
  color?: string;
  /** Highlights the bar, usually that of today. */
  emphasis?: boolean;
};

type BarChartProps = {
  data: readonly BarDatum[];
  height?: number;
  /** Not used by a screen yet. */
  maxValue?: number;
  referenceValue?: number | null;
  referenceLabel?: string;
  direction?: ChartDirection;
};

const LABEL_BAND = 22;

function labelColor({ value, emphasis }: BarDatum, colors: Palette) {
  if (value === null) return colors.textFaint;
  return emphasis ? colors.text : colors.textMuted;
}

export function BarChart({
  data,
  height = 140,
  maxValue = 0,
  referenceValue = null,
  referenceLabel,
  direction = 'rtl',
}: BarChartProps) {
  const { colors, scheme, outline } = useTheme();
  // As pale as contrast allows, so that the highlighted bar stands out.
  const plainBar = withAlpha(colors.action, scheme === 'dark' ? 0.5 : 0.7);
  const base = height - LABEL_BAND;
  const top = Math.max(1, maxValue, referenceValue ?? 0, ...data.map(({ value }) => value ?? 0));
  const layout = barChartLayout(data.length, CHART_WIDTH, direction);
  const heightOf = (value: number) => (value / top) * base;
  const referenceY = referenceValue === null ? null : base - heightOf(referenceValue);

  const labels = data.map((datum, bar) => ({
    key: datum.key,
    text: datum.label,
    x: layout.labelX(bar),
    bold: datum.emphasis && datum.value !== null,
    color: labelColor(datum, colors),
  }));

  return (
    <ChartCanvas
      height={height}
      labels={
        <>
          <ChartAxis
            labels={labels.filter((_, bar) => layout.showLabel(bar))}
            y={height - 6}
            height={height}
            size={11}
          />
          {referenceY !== null && referenceLabel ? (
            <ChartLabel
              text={referenceLabel}
              y={Math.max(10, referenceY - 4)}
              height={height}
              size={10}
              color={colors.textFaint}
              style={[styles.tag, { backgroundColor: colors.surface, borderColor: outline }]}
            />
          ) : null}
        </>
      }
    >
      {referenceY === null ? null : (
        <Line
          x1={0}
          x2={CHART_WIDTH}
          y1={referenceY}
          y2={referenceY}
          stroke={outline}
          strokeWidth={1}
          strokeDasharray="4 4"
        />
      )}
      {data.map(({ key, value, color, emphasis }, bar) => {
        if (value === null) {
          return (
            <Rect
              key={key}
              x={layout.x(bar)}
              y={base - 12}
              width={layout.barWidth}
              height={12}
              rx={4}
              fill="none"
              stroke={outline}
              strokeWidth={1}
              strokeDasharray="3 3"
            />
          );
        }
        const barHeight = Math.max(3, heightOf(value));
        return (
          <Rect
            key={key}
            x={layout.x(bar)}
            y={base - barHeight}
            width={layout.barWidth}
            height={barHeight}
            rx={Math.min(6, layout.barWidth / 2)}
            fill={color ?? (emphasis ? colors.action : plainBar)}
          />
        );
      })}
    </ChartCanvas>
  );
}

const styles = StyleSheet.create({
  // Has a background, since a tall bar can be behind the text.
  tag: { paddingHorizontal: 6, borderWidth: StyleSheet.hairlineWidth, borderRadius: 8 },
});

import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { ChartLabel, radius, useChartTextGrowth } from '@/ui';
import { nightColors } from './night-colors';
import { centredAt, MARGIN, NIGHT_UNITS } from './night-units';

const ROW_NAMES_WIDTH = 64;

type RowName = { text: string; y: number; color: string };

type NightChartProps = {
  testID: string;
  /** Read by screen readers in place of the chart. */
  accessibilityLabel: string;
  height: number;
  /** The names beside the chart; `y` is the middle of the row. */
  rows: readonly RowName[];
  /** SVG elements, which are stretched to the available width. */
  children: ReactNode;
  /** Texts and marks over the drawing, which are not stretched. */
  overlay: ReactNode;
};

/** The frame of a chart of one night. Time runs from right to left. */
export function NightChart({
  testID,
  accessibilityLabel,
  height,
  rows,
  children,
  overlay,
}: NightChartProps) {
  const growth = useChartTextGrowth();
  const viewBox = `${-MARGIN.end} 0 ${NIGHT_UNITS.width} ${height}`;
  return (
    <View
      accessible
      role="img"
      aria-label={accessibilityLabel}
      testID={testID}
      style={[styles.card, { height: height + 2 }]}
    >
      <View style={{ width: ROW_NAMES_WIDTH * Math.max(1, 0.8 * growth) }}>
        {rows.map(({ text, y, color }) => (
          <ChartLabel
            key={text}
            text={text}
            y={y + 4 * growth}
            height={height}
            size={12}
            color={color}
            style={styles.rowName}
          />
        ))}
      </View>
      <View style={styles.night}>
        <Svg width="100%" height={height} viewBox={viewBox} preserveAspectRatio="none">
          {children}
        </Svg>
        {overlay}
      </View>
    </View>
  );
}

type NightMarkProps = { x: number; y: number; size: number; color: string; outline?: number };

/** A round mark in the overlay: in the stretched SVG it would be an ellipse. */
export function NightMark({ x, y, size, color, outline = 0 }: NightMarkProps) {
  const diameter = size + outline;
  return (
    <View
      style={[
        styles.mark,
        centredAt(x, diameter),
        {
          top: y - diameter / 2,
          height: diameter,
          borderRadius: diameter / 2,
          borderWidth: outline,
          backgroundColor: color,
        },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    backgroundColor: nightColors.card,
    borderWidth: 1,
    borderColor: nightColors.border,
    borderRadius: radius.lg,
    overflow: 'hidden',
  },
  night: { flex: 1 },
  rowName: { width: '100%', textAlign: 'center' },
  mark: { borderColor: nightColors.card },
});

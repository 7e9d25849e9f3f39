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
  /** What the chart says, for whoever does not see it. */
  accessibilityLabel: string;
  height: number;
  /** Each stands beside the middle of its row. */
  rows: readonly RowName[];
  /** What is drawn, as wide as the night and stretched to the width there is. */
  children: ReactNode;
  /** What keeps its shape: texts and marks over the drawing. */
  over: ReactNode;
};

/** One night from the right to the left, with the names of its rows beside it. */
export function NightChart({
  testID,
  accessibilityLabel,
  height,
  rows,
  children,
  over,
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
        {over}
      </View>
    </View>
  );
}

type NightMarkProps = { x: number; y: number; size: number; color: string; outline?: number };

/** A dot: in the stretched drawing it would not be round. */
export function NightMark({ x, y, size, color, outline = 0 }: NightMarkProps) {
  const whole = size + outline;
  return (
    <View
      style={[
        styles.mark,
        centredAt(x, whole),
        {
          top: y - whole / 2,
          height: whole,
          borderRadius: whole / 2,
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

/*
 * Draws a chart's legend as a wrapping row, in which a coloured mark stands centred on a small
 * dark ground beside its label.
 */
import { StyleSheet, View } from 'react-native';
import { Row, space, Txt } from '@/ui';
import { nightColors } from './night-colors';

/**
 * The mark should fit the ground of 22 by 16. Its corners are rounded by half the height up to
 * 3.5, so 7 by 7 gives a circle and 13 by 4 a bar with round ends.
 */
export type LegendItem = { label: string; color: string; width: number; height: number };

/** The marks are drawn on the charts' dark background, since they are too pale for a white page. */
export function ChartLegend({ items }: { items: readonly LegendItem[] }) {
  // Labels serve as React keys, so two items must not share one.
  return (
    <Row wrap gap={space.md}>
      {items.map(({ label, color, width, height }) => (
        <Row key={label} gap={6} style={styles.item}>
          <View style={styles.ground}>
            <View
              style={{
                width,
                height,
                borderRadius: Math.min(3.5, height / 2),
                backgroundColor: color,
              }}
            />
          </View>
          <Txt variant="caption" tone="muted" style={styles.label}>
            {label}
          </Txt>
        </Row>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({
  item: { maxWidth: '100%' },
  ground: {
    width: 22,
    height: 16,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: nightColors.card,
  },
  label: { flexShrink: 1 },
});

import { StyleSheet, Text, View } from 'react-native';
import { twoDigits } from '@/i18n/format';
import { fontFamily, useTextGrowth, withoutOverlap } from '@/ui';
import { nightColors } from './night-colors';
import { centredAt, NIGHT_UNITS } from './night-units';
import type { CycleBand } from './sleep-curve';

/** The numbers above the cycles of a night. Where they would overlap, some are left out. */
export function CycleNumbers({ bands }: { bands: readonly CycleBand[] }) {
  const growth = useTextGrowth(1.25);
  const numbers = bands.map(({ centerX }, position) => ({
    text: twoDigits(position + 1),
    x: centerX,
  }));
  // Calculated for larger text than is drawn, which leaves some space between the numbers.
  return withoutOverlap(numbers, 16 * growth, NIGHT_UNITS).map(({ text, x }) => (
    <View key={text} style={[styles.pill, centredAt(x, 20 * growth)]}>
      <Text allowFontScaling={false} style={[styles.number, { fontSize: 11 * growth }]}>
        {text}
      </Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  pill: {
    top: 9,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: nightColors.pill,
  },
  number: { lineHeight: 20, color: nightColors.bright, fontFamily: fontFamily.bold },
});

import { StyleSheet, View } from 'react-native';
import { Pressable } from '../pressable';
import { Txt } from '../text';
import { useTextGrowth } from '../text-growth';
import { hitTarget, radius, space, useTheme } from '../theme';

type SegmentedProps<Value extends string> = {
  options: readonly { value: Value; label: string; testID?: string }[];
  value: Value;
  onChange: (value: Value) => void;
  accessibilityLabel: string;
};

/** A choice among a few options, side by side. */
export function Segmented<Value extends string>({
  options,
  value,
  onChange,
  accessibilityLabel,
}: SegmentedProps<Value>) {
  const { colors } = useTheme();
  // Four options fit side by side only at the normal text size, three up to almost twice that size.
  const wraps = useTextGrowth(2) > (options.length > 3 ? 1.2 : 1.8);
  return (
    <View
      role="tablist"
      aria-label={accessibilityLabel}
      style={[
        styles.group,
        wraps && styles.wrapping,
        { backgroundColor: colors.surfaceAlt, borderColor: colors.border },
      ]}
    >
      {options.map((option) => {
        const selected = option.value === value;
        return (
          <Pressable
            key={option.value}
            role="tab"
            aria-selected={selected}
            aria-label={option.label}
            testID={option.testID}
            onPress={() => onChange(option.value)}
            style={[
              styles.option,
              wraps && styles.half,
              selected && { backgroundColor: colors.surface, borderColor: colors.border },
            ]}
          >
            <Txt
              variant="bodySm"
              align="center"
              weight={selected ? 'bold' : 'regular'}
              tone={selected ? 'info' : 'muted'}
            >
              {option.label}
            </Txt>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  group: {
    flexDirection: 'row',
    padding: 3,
    borderRadius: radius.lg,
    borderWidth: StyleSheet.hairlineWidth,
  },
  wrapping: { flexWrap: 'wrap' },
  half: { flexBasis: '45%' },
  option: {
    flex: 1,
    minWidth: 0,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
    padding: space.xs,
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: radius.md,
  },
});

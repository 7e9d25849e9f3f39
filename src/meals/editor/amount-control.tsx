/*
 * Draws a bordered plus or minus button and passes presses on to its parent through `onPress`. It
 * keeps no amount itself, so the step and the limits are up to the caller.
 */
import { StyleSheet } from 'react-native';
import { acknowledgePress, hitTarget, Pressable, radius, Txt, useTheme, withAlpha } from '@/ui';

/**
 * The minus is the sign "−", not a hyphen, which the type refuses.
 */
type AmountControlProps = { symbol: '+' | '−'; accessibilityLabel: string; onPress: () => void };

/** A plus or minus button for an amount. */
export function AmountControl({ symbol, accessibilityLabel, onPress }: AmountControlProps) {
  // `reduceMotion` turns off just the fading of a pressed button; the ripple colour is passed
  // either way.
  const { colors, outline, reduceMotion } = useTheme();
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      repeats
      android_ripple={{ color: withAlpha(colors.action, 0.18) }}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={({ pressed }) => [
        styles.control,
        { backgroundColor: colors.surface, borderColor: outline },
        pressed && !reduceMotion && styles.pressed,
      ]}
    >
      <Txt aria-hidden variant="h2" weight="bold" accessibilityRole="text">
        {symbol}
      </Txt>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  control: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: radius.md,
  },
  pressed: { opacity: 0.72 },
});

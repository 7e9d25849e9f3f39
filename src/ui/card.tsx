import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { acknowledgePress, pressed } from './press';
import { Pressable } from './pressable';
import { type Palette, radius, space, useTheme, withAlpha } from './theme';

const variants = (colors: Palette) => ({
  surface: { backgroundColor: colors.surface, borderColor: colors.border },
  brand: { backgroundColor: colors.brandSurface, borderColor: 'transparent' },
  accent: { backgroundColor: colors.accent, borderColor: 'transparent' },
  action: { backgroundColor: colors.brandAccent, borderColor: 'transparent' },
  outline: { backgroundColor: 'transparent', borderColor: colors.border },
});

type CardProps = {
  children: ReactNode;
  variant?: keyof ReturnType<typeof variants>;
  padded?: boolean;
  /** Makes the whole card one button. */
  onPress?: () => void;
  accessibilityLabel?: string;
  /** Read after the label, which replaces the card's contents for screen readers. */
  accessibilityValue?: string;
  accessibilityHint?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
};

export function Card({
  children,
  variant = 'surface',
  padded = true,
  onPress,
  accessibilityLabel,
  accessibilityValue,
  accessibilityHint,
  testID,
  style,
}: CardProps) {
  const { colors } = useTheme();
  const box = [styles.box, variants(colors)[variant], padded && styles.padded];

  if (!onPress) {
    return (
      <View testID={testID} style={[box, style]}>
        {children}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      aria-valuetext={accessibilityValue}
      accessibilityHint={accessibilityHint}
      testID={testID}
      android_ripple={{ color: withAlpha(colors.action, 0.2) }}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(state) => [box, state.pressed && pressed, style]}
    >
      {children}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: StyleSheet.hairlineWidth, borderRadius: radius.lg },
  padded: { padding: space.xl },
});

import type { ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Row } from './layout';
import { acknowledgePress, pressed } from './press';
import { Pressable, type PressableProps } from './pressable';
import { Txt } from './text';
import { hitTarget, type Palette, radius, space, useTheme, withAlpha } from './theme';

const looks = (colors: Palette) => ({
  primary: { background: colors.action, text: colors.onAction, border: 'transparent' },
  accent: { background: colors.brandAccent, text: colors.onBrandAccent, border: 'transparent' },
  secondary: { background: colors.surfaceAlt, text: colors.text, border: colors.border },
  ghost: { background: 'transparent', text: colors.text, border: colors.border },
  danger: { background: colors.danger, text: colors.onStatus, border: 'transparent' },
});

const SIZES = {
  md: { minHeight: hitTarget, text: 'body' },
  lg: { minHeight: 56, text: 'h3' },
} as const;

export type ButtonProps = Omit<PressableProps, 'children' | 'style'> & {
  label: string;
  variant?: keyof ReturnType<typeof looks>;
  size?: keyof typeof SIZES;
  loading?: boolean;
  icon?: ReactNode;
  fullWidth?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function Button({
  label,
  variant = 'primary',
  size = 'md',
  loading = false,
  icon,
  fullWidth = true,
  disabled,
  accessibilityLabel = label,
  onPressIn,
  style,
  ...rest
}: ButtonProps) {
  const { colors } = useTheme();
  const look = looks(colors)[variant];
  const inactive = Boolean(disabled) || loading;
  return (
    <Pressable
      role="button"
      aria-busy={loading}
      android_ripple={{ color: withAlpha(look.text, 0.18) }}
      {...rest}
      aria-label={accessibilityLabel}
      disabled={inactive}
      onPressIn={(event) => {
        acknowledgePress();
        onPressIn?.(event);
      }}
      style={(state) => [
        styles.box,
        {
          minHeight: SIZES[size].minHeight,
          alignSelf: fullWidth ? 'stretch' : 'flex-start',
          backgroundColor: look.background,
          borderColor: look.border,
        },
        inactive && styles.inactive,
        state.pressed && pressed,
        style,
      ]}
    >
      {loading ? (
        <ActivityIndicator color={look.text} />
      ) : (
        <Row justify="center" style={styles.content}>
          {icon}
          <Txt
            variant={SIZES[size].text}
            weight="bold"
            align="center"
            accessibilityRole="text"
            style={[styles.content, { color: look.text }]}
          >
            {label}
          </Txt>
        </Row>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
    paddingHorizontal: space.xl,
    paddingVertical: space.sm,
  },
  inactive: { opacity: 0.5 },
  content: { flexShrink: 1 },
});

import { type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Row } from './layout';
import { acknowledgePress, pressed } from './press';
import { Pressable, type PressableProps } from './pressable';
import { Txt } from './text';
import { hitTarget, type Palette, radius, space, useTheme, withAlpha } from './theme';
import { useDelayedFlag } from './use-delayed-flag';

const variants = (colors: Palette) => ({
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

export type ButtonProps = Omit<PressableProps, 'children' | 'style' | 'ref'> & {
  label: string;
  variant?: keyof ReturnType<typeof variants>;
  size?: keyof typeof SIZES;
  /** Ignores presses, and shows a spinner if it takes longer than a moment. */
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
  onFocus,
  onBlur,
  style,
  ...rest
}: ButtonProps) {
  const { colors } = useTheme();
  const { background, text, border } = variants(colors)[variant];
  // Delayed, because a spinner, dimming or another label would only flicker for quick work.
  const inactive = Boolean(disabled) || loading;
  const looksInactive = useDelayedFlag(inactive, true);
  const showsSpinner = loading && looksInactive;
  const button = useRef<ComponentRef<typeof View>>(null);
  const isFocused = useRef(false);
  // Browsers remove the focus from a disabled element, without a blur event. Restores it when the
  // button is enabled again, unless another element has the focus by then.
  useEffect(() => {
    if (inactive || !isFocused.current) return;
    const element = button.current as unknown as HTMLElement | null;
    const page = element?.ownerDocument;
    isFocused.current = page?.activeElement === page?.body;
    if (isFocused.current) element?.focus({ preventScroll: true });
  }, [inactive]);
  const [shownLabel, setShownLabel] = useState(label);
  if (!loading && shownLabel !== label) setShownLabel(label);
  return (
    <Pressable
      role="button"
      aria-busy={loading}
      android_ripple={{ color: withAlpha(text, 0.18) }}
      {...rest}
      ref={button}
      onFocus={(event) => {
        isFocused.current = true;
        onFocus?.(event);
      }}
      onBlur={(event) => {
        isFocused.current = false;
        onBlur?.(event);
      }}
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
          backgroundColor: background,
          borderColor: border,
        },
        looksInactive && styles.inactive,
        state.pressed && pressed,
        style,
      ]}
    >
      <Row justify="center" style={[styles.content, showsSpinner && styles.hidden]}>
        {icon}
        <Txt
          variant={SIZES[size].text}
          weight="bold"
          align="center"
          accessibilityRole="text"
          style={[styles.content, { color: text }]}
        >
          {shownLabel}
        </Txt>
      </Row>
      {showsSpinner ? (
        <View style={styles.spinner}>
          <ActivityIndicator color={text} />
        </View>
      ) : null}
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
  // Still takes up space, so that the button keeps its size.
  hidden: { opacity: 0 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});

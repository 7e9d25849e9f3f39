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
  /** It takes no press meanwhile, and shows a spinner if that lasts. */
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
  // Most work ends at once: a spinner, paler buttons and other words would only flicker.
  const inactive = Boolean(disabled) || loading;
  const isSeenInactive = useDelayedFlag(inactive, true);
  const isSeenLoading = loading && isSeenInactive;
  const place = useRef<ComponentRef<typeof View>>(null);
  const isInUse = useRef(false);
  // A browser takes the focus from what is inactive, and the next key would begin at the top again.
  // No blur is heard of it, so whoever went on to a field meanwhile is to stay there.
  useEffect(() => {
    if (inactive || !isInUse.current) return;
    const button = place.current as unknown as HTMLElement | null;
    const page = button?.ownerDocument;
    isInUse.current = page?.activeElement === page?.body;
    if (isInUse.current) button?.focus({ preventScroll: true });
  }, [inactive]);
  const [words, setWords] = useState(label);
  if (!loading && words !== label) setWords(label);
  return (
    <Pressable
      role="button"
      aria-busy={loading}
      android_ripple={{ color: withAlpha(text, 0.18) }}
      {...rest}
      ref={place}
      onFocus={(event) => {
        isInUse.current = true;
        onFocus?.(event);
      }}
      onBlur={(event) => {
        isInUse.current = false;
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
        isSeenInactive && styles.inactive,
        state.pressed && pressed,
        style,
      ]}
    >
      <Row justify="center" style={[styles.content, isSeenLoading && styles.unseen]}>
        {icon}
        <Txt
          variant={SIZES[size].text}
          weight="bold"
          align="center"
          accessibilityRole="text"
          style={[styles.content, { color: text }]}
        >
          {words}
        </Txt>
      </Row>
      {isSeenLoading ? (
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
  // It keeps its room, so that the button keeps its size.
  unseen: { opacity: 0 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});

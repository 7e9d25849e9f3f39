/*
 * Shows a short label in a tinted box, as a button if there is a handler and as a plain view
 * otherwise. The colours come from the tone and the theme, but selection overrides the tone. Both
 * variants share the same box and content, so they differ only in size and behaviour.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { acknowledgePress, pressed } from './press';
import { Pressable, type PressableProps } from './pressable';
import { Txt } from './text';
import { hitTarget, radius, space, type Theme, useTheme, withAlpha } from './theme';

type ChipTone = 'default' | 'accent' | 'info' | 'warning' | 'danger' | 'success';

function colorsOf({ colors, scheme }: Theme, tone: ChipTone, selected: boolean) {
  // Checked first, so a selected chip looks the same in each tone. The border is transparent
  // rather than absent, which keeps the size unchanged when the selection changes.
  if (selected) {
    return { background: colors.action, text: colors.onAction, border: 'transparent' };
  }
  if (tone === 'default') {
    return { background: colors.surface, text: colors.text, border: colors.border };
  }
  if (tone === 'accent') {
    return { background: colors.accent, text: colors.onAccent, border: colors.border };
  }
  // The other tones are also names of theme colours. A new tone needs a colour of that name or a
  // branch above. The same colour serves as text and, at 12% or 22% opacity, as background.
  const tint = withAlpha(colors[tone], scheme === 'dark' ? 0.22 : 0.12);
  return { background: tint, text: colors[tone], border: colors.border };
}

/**
 * Without a handler, the fields for disabling, repeating, testing and the accessible name have no
 * effect.
 */
type ChipProps = Pick<PressableProps, 'repeats' | 'disabled'> & {
  label: string;
  selected?: boolean;
  onPress?: () => void;
  icon?: ReactNode;
  tone?: ChipTone;
  /** Less padding, for one or two letters in a row of many chips. */
  narrow?: boolean;
  accessibilityLabel?: string;
  testID?: string;
};

export function Chip({
  label,
  selected = false,
  onPress,
  icon,
  tone = 'default',
  narrow = false,
  repeats,
  disabled,
  accessibilityLabel = label,
  testID,
}: ChipProps) {
  const theme = useTheme();
  const { background, text, border } = colorsOf(theme, tone, selected);
  // Later styles win, so the order matters: narrow must follow pressable to reset its minimum
  // width to 0. The minimum height of a hit target remains.
  const box = [
    styles.box,
    onPress && styles.pressable,
    narrow && styles.narrow,
    { backgroundColor: background, borderColor: border },
  ];
  const content = (
    <>
      {icon}
      <Txt variant="bodySm" weight="medium" style={[styles.label, { color: text }]}>
        {label}
      </Txt>
    </>
  );

  if (!onPress) return <View style={box}>{content}</View>;
  return (
    <Pressable
      role="button"
      accessibilityState={{ selected }}
      // In browsers a button can be pressed, but not selected.
      aria-pressed={selected}
      aria-label={accessibilityLabel}
      testID={testID}
      repeats={repeats}
      disabled={disabled}
      android_ripple={{ color: withAlpha(theme.colors.action, 0.18) }}
      onPressIn={acknowledgePress}
      onPress={onPress}
      style={(state) => [box, disabled && styles.disabled, state.pressed && pressed]}
    >
      {content}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 32,
    maxWidth: '100%',
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.sm,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
  },
  pressable: { minHeight: hitTarget, minWidth: hitTarget },
  disabled: { opacity: 0.5 },
  narrow: { paddingHorizontal: space.xs, minWidth: 0 },
  label: { flexShrink: 1 },
});

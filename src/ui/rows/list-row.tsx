import { type ReactNode, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { Chevron } from '../chevron';
import { Pressable } from '../pressable';
import { useTextGrowth } from '../text-growth';
import { space, useTheme } from '../theme';
import { RowTexts, rowStyle } from './row-texts';

type ListRowProps = {
  title: string;
  subtitle?: string;
  leading?: ReactNode;
  /** Takes the place of a pressable row's chevron. */
  trailing?: ReactNode;
  onPress?: () => void;
  danger?: boolean;
  /** Told in place of both lines. */
  accessibilityLabel?: string;
  accessibilityHint?: string;
  testID?: string;
};

export function ListRow({
  title,
  subtitle,
  leading,
  trailing,
  onPress,
  danger = false,
  accessibilityLabel,
  accessibilityHint,
  testID,
}: ListRowProps) {
  const { reduceMotion } = useTheme();
  const subtitleId = useId();
  // Beside large words a button or a badge would break them: it moves below.
  const wraps = useTextGrowth(2) > 1.5 && Boolean(trailing);
  const row = [rowStyle, styles.row, wraps && styles.wrapping];
  const content = (
    <>
      {leading}
      <RowTexts {...{ title, subtitle, subtitleId, danger }} style={wraps && styles.words} />
      {trailing}
    </>
  );

  if (!onPress) {
    return (
      <View testID={testID} style={row}>
        {content}
      </View>
    );
  }
  const described = accessibilityLabel ? undefined : subtitle;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel ?? title}
      // The name is short; what the second line tells comes after it, on phones and in browsers.
      accessibilityHint={[described, accessibilityHint].filter(Boolean).join('. ')}
      {...(described && { 'aria-describedby': subtitleId })}
      testID={testID}
      onPress={onPress}
      style={({ pressed }) => [row, pressed && !reduceMotion && styles.pressed]}
    >
      {content}
      {trailing ? null : <Chevron />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: space.md },
  wrapping: { flexWrap: 'wrap' },
  words: { flexBasis: '60%' },
  pressed: { opacity: 0.7 },
});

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
  /** Replaces the chevron of a pressable row. */
  trailing?: ReactNode;
  onPress?: () => void;
  danger?: boolean;
  /** Replaces both lines for screen readers. */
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
  // Moves the trailing element below large text, which would break mid-word beside it.
  const wraps = useTextGrowth(2) > 1.5 && Boolean(trailing);
  const row = [rowStyle, styles.row, wraps && styles.wrapping];
  const content = (
    <>
      {leading}
      <RowTexts {...{ title, subtitle, subtitleId, danger }} style={wraps && styles.texts} />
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
      // The subtitle is a hint on phones and a description in browsers, so that it follows the label.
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
  texts: { flexBasis: '60%' },
  pressed: { opacity: 0.7 },
});

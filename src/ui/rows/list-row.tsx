import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Chevron } from '../chevron';
import { Pressable } from '../pressable';
import { space, useTheme } from '../theme';
import { RowTexts, rowStyle } from './row-texts';

type ListRowProps = {
  title: string;
  subtitle?: string;
  leading?: ReactNode;
  /** Takes the place of a pressable row's chevron. */
  trailing?: ReactNode;
  onPress?: () => void;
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
  accessibilityLabel = title,
  accessibilityHint,
  testID,
}: ListRowProps) {
  const { reduceMotion } = useTheme();
  const content = (
    <>
      {leading}
      <RowTexts title={title} subtitle={subtitle} />
      {trailing}
    </>
  );

  if (!onPress) {
    return (
      <View testID={testID} style={[rowStyle, styles.row]}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      testID={testID}
      onPress={onPress}
      style={({ pressed }) => [rowStyle, styles.row, pressed && !reduceMotion && styles.pressed]}
    >
      {content}
      {trailing ? null : <Chevron />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: space.md },
  pressed: { opacity: 0.7 },
});

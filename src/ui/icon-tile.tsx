/*
 * Centres its children in a rounded square filled with the given colour, or with the theme's
 * `actionAlt`. The tile and its content are hidden from screen readers, so the meaning has to be
 * in the text beside it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, useTheme } from './theme';

type IconTileProps = {
  /**
   * The side of the square; the children keep their own size.
   */
  size?: number;
  /**
   * Colours the square, not the icon in it.
   */
  color?: string;
  children: ReactNode;
};

/** The tinted square behind an icon that decorates a heading. */
export function IconTile({ size = 42, color, children }: IconTileProps) {
  const { colors } = useTheme();
  return (
    <View
      aria-hidden
      style={[
        styles.tile,
        { width: size, height: size, backgroundColor: color ?? colors.actionAlt },
      ]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  tile: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.md },
});

import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Svg from 'react-native-svg';
import { type ColorRole, useTheme } from '../theme';

export type IconProps = {
  size?: number;
  color?: string;
  /** The variant for an active tab or a favourite, for icons that have one. */
  filled?: boolean;
};

type IconFrameProps = IconProps & {
  defaultColor: ColorRole;
  children: ReactNode;
};

/** Unlike phones, browsers shrink icons in a row to make room for text. */
const styles = StyleSheet.create({ icon: { flexShrink: 0 } });

/**
 * The SVG frame of an icon, with a grid of 24 by 24. Shapes are outlines by default; solid ones set
 * `fill="currentColor"`. Hidden from screen readers: the control around it has the label.
 */
export function IconFrame({ size = 20, color, defaultColor, children }: IconFrameProps) {
  const { colors } = useTheme();
  return (
    <Svg
      aria-hidden
      width={size}
      height={size}
      viewBox="0 0 24 24"
      color={color ?? colors[defaultColor]}
      fill="none"
      stroke="currentColor"
      strokeWidth={1.8}
      style={[styles.icon]}
    >
      {children}
    </Svg>
  );
}

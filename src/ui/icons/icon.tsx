import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Svg from 'react-native-svg';
import { type ColorRole, useTheme } from '../theme';

export type IconProps = {
  size?: number;
  color?: string;
  /** The look of an active tab or a chosen favourite, for the icons that have one. */
  filled?: boolean;
};

type IconFrameProps = IconProps & {
  defaultColor: ColorRole;
  children: ReactNode;
};

/** A browser would squeeze a picture to make room for text; a phone never does. */
const styles = StyleSheet.create({ whole: { flexShrink: 0 } });

/**
 * A grid of 24 by 24 in which shapes are outlines; those that are solid fill themselves with
 * "currentColor". There is no label: the control around an icon has one.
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
      style={[styles.whole]}
    >
      {children}
    </Svg>
  );
}

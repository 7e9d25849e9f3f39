import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, useTheme } from '@/ui';

type PictureFrameProps = PropsWithChildren<{ size: number }>;

/** The square around a step's picture. It has its size before the picture has loaded. */
export function PictureFrame({ size, children }: PictureFrameProps) {
  const { colors } = useTheme();
  const square = { width: size, height: size, backgroundColor: colors.surfaceAlt };
  return <View style={[styles.frame, square]}>{children}</View>;
}

const styles = StyleSheet.create({
  frame: { flexShrink: 0, borderRadius: radius.lg, overflow: 'hidden' },
});

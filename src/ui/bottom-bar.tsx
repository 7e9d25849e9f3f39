import type { ComponentRef, Ref } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Stack } from './layout';
import { space, useTheme } from './theme';

type BottomBarProps = Omit<ViewProps, 'style'> & {
  maxWidth?: number;
  ref?: Ref<ComponentRef<typeof View>>;
};

/** A bar below the scrolling content, for actions that stay visible. */
export function BottomBar({ maxWidth, children, ...rest }: BottomBarProps) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      {...rest}
      style={[
        styles.bar,
        {
          // The system's navigation bar overlaps the lower edge.
          paddingBottom: Math.max(space.md, bottom),
          backgroundColor: colors.surface,
          borderColor: colors.border,
        },
      ]}
    >
      <Stack gap={space.sm} style={[styles.content, { maxWidth }]}>
        {children}
      </Stack>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingTop: space.md, borderTopWidth: StyleSheet.hairlineWidth },
  content: { width: '100%', alignSelf: 'center', paddingHorizontal: space.lg },
});

import type { PropsWithChildren } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Stack, space, useTheme } from '@/ui';
import type { Place } from './place';

const WIDEST = 788;

/** Stands below the page, where what to press next is always in reach. */
export function PlayerBar({ children, ...rest }: PropsWithChildren<ViewProps & { ref?: Place }>) {
  const { colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const paddingBottom = Math.max(space.md, bottom);
  return (
    <View
      {...rest}
      style={[
        styles.bar,
        { paddingBottom, backgroundColor: colors.surface, borderColor: colors.border },
      ]}
    >
      <Stack gap={space.sm} style={styles.content}>
        {children}
      </Stack>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { paddingTop: space.md, paddingHorizontal: space.lg, borderTopWidth: 1 },
  content: { width: '100%', maxWidth: WIDEST, alignSelf: 'center' },
});

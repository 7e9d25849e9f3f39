import type { PropsWithChildren } from 'react';
import { radius, Stack, space, useTheme } from '@/ui';

/** A part of the report that belongs together. */
export function Panel({ children }: PropsWithChildren) {
  const { colors } = useTheme();
  return (
    <Stack
      gap={space.sm}
      style={{
        padding: space.lg,
        borderRadius: radius.md,
        backgroundColor: colors.surfaceAlt,
      }}
    >
      {children}
    </Stack>
  );
}

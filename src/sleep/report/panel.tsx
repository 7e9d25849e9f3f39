import type { ReactNode } from 'react';
import { radius, Stack, space, Txt, useTheme } from '@/ui';

type PanelProps = {
  children: ReactNode;
  padding?: number;
  /** For what is an estimate of its own. */
  outlined?: boolean;
  testID?: string;
};

/** A part of the report that belongs together. */
export function Panel({ children, padding = space.md, outlined = false, testID }: PanelProps) {
  const { colors } = useTheme();
  return (
    <Stack
      testID={testID}
      gap={space.sm}
      style={{
        padding,
        borderRadius: radius.md,
        backgroundColor: colors.surfaceAlt,
        borderWidth: outlined ? 1 : 0,
        borderColor: colors.domainSleep,
      }}
    >
      {children}
    </Stack>
  );
}

export function Note({ children }: { children: string }) {
  return (
    <Txt variant="caption" tone="muted">
      {children}
    </Txt>
  );
}

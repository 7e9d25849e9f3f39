import type { ReactNode } from 'react';
import { radius, Stack, space, Txt, useTheme } from '@/ui';

type PanelProps = {
  children: ReactNode;
  padding?: number;
  /** For estimates, to set them apart from measured figures. */
  outlined?: boolean;
  testID?: string;
};

/** A tinted box around a part of the report. */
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

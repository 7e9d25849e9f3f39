import type { ReactNode } from 'react';
import { radius, Stack, space, Txt, useTheme } from '@/ui';

type NightBoxProps = {
  children: ReactNode;
  /** For what is an estimate of its own. */
  outlined?: boolean;
  testID?: string;
};

/** A part of a night's report that belongs together. */
export function NightBox({ children, outlined = false, testID }: NightBoxProps) {
  const { colors } = useTheme();
  return (
    <Stack
      testID={testID}
      gap={space.sm}
      style={{
        padding: space.md,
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

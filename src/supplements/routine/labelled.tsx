import type { PropsWithChildren } from 'react';
import { Stack, space, Txt } from '@/ui';

/** A field, or what is chosen from, below its name. */
export function Labelled({ label, children }: PropsWithChildren<{ label: string }>) {
  return (
    <Stack gap={space.sm}>
      <Txt variant="bodySm" weight="medium">
        {label}
      </Txt>
      {children}
    </Stack>
  );
}

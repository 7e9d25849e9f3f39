import type { PropsWithChildren } from 'react';
import { Stack, space, Txt } from '@/ui';

/** A label above a text field or a group of choices. */
export function LabelledGroup({ label, children }: PropsWithChildren<{ label: string }>) {
  return (
    <Stack gap={space.sm}>
      <Txt variant="bodySm" weight="medium">
        {label}
      </Txt>
      {children}
    </Stack>
  );
}

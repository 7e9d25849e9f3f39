import type { PropsWithChildren } from 'react';
import { Stack, space, Txt } from '@/ui';

type EditorPartProps = PropsWithChildren<{ title: string; hint?: string }>;

/** One of the things that can be chosen for an alarm. */
export function EditorPart({ title, hint, children }: EditorPartProps) {
  return (
    <Stack gap={space.sm}>
      <Stack gap={2}>
        <Txt weight="bold">{title}</Txt>
        {hint ? (
          <Txt variant="caption" tone="muted">
            {hint}
          </Txt>
        ) : null}
      </Stack>
      {children}
    </Stack>
  );
}

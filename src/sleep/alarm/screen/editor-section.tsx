import type { PropsWithChildren } from 'react';
import { Stack, space, Txt } from '@/ui';

type EditorSectionProps = PropsWithChildren<{ title: string; hint?: string }>;

/** A group of controls in the alarm editor, below its title. */
export function EditorSection({ title, hint, children }: EditorSectionProps) {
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

/*
 * Puts a header above a section's content, with a wide margin that sets it apart from what comes
 * before.
 */
import type { ReactNode } from 'react';
import { Stack } from '../layout';
import { SectionHeader } from '../section-header';
import { space } from '../theme';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Stack gap={space.md} style={{ marginTop: space.xxxl }}>
      <SectionHeader title={title} />
      {children}
    </Stack>
  );
}

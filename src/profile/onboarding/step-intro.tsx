import { type ComponentRef, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { system } from '@/platform/system';
import { Stack, space, Txt, useTextGrowth } from '@/ui';

/** Where text is large already, a title leaves the room to what is asked. */
const LARGE_TEXT = 1.2;

export function StepIntro({ title, subtitle }: { title: string; subtitle?: string }) {
  const textGrowth = useTextGrowth(2);
  const heading = useRef<ComponentRef<typeof Text>>(null);
  // The button that was pressed stays where it is: a screen reader would tell of nothing new.
  useEffect(() => {
    if (heading.current) system.focusOn(heading.current);
  }, []);
  return (
    <Stack gap={space.xs} style={{ marginBottom: space.xl }}>
      <Txt
        ref={heading}
        variant={textGrowth > LARGE_TEXT ? 'h2' : 'h1'}
        weight="black"
        accessibilityRole="header"
        aria-level={1}
      >
        {title}
      </Txt>
      {subtitle ? (
        <Txt variant="bodySm" tone="muted">
          {subtitle}
        </Txt>
      ) : null}
    </Stack>
  );
}

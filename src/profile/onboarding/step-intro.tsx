import { Stack, space, Txt, useFocusOnMount, useTextGrowth } from '@/ui';

/** Where text is large already, a title leaves the room to what is asked. */
const LARGE_TEXT = 1.2;

export function StepIntro({ title, subtitle }: { title: string; subtitle?: string }) {
  const textGrowth = useTextGrowth(2);
  // The button that was pressed stays where it is: a screen reader would tell of nothing new.
  const heading = useFocusOnMount();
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

import { Stack, space, Txt, useFocusOnMount, useTextGrowth } from '@/ui';

/** From this text size on, titles are smaller, to leave room for the questions. */
const LARGE_TEXT = 1.2;

export function StepIntro({ title, subtitle }: { title: string; subtitle?: string }) {
  const textGrowth = useTextGrowth(2);
  // The "next" button keeps the focus otherwise, and a screen reader would not announce the step.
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

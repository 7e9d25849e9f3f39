import { Stack, space, Txt, useFocusOnMount } from '@/ui';

export function StepIntro({ title, subtitle }: { title: string; subtitle?: string }) {
  // The "next" button keeps the focus otherwise, and a screen reader would not announce the step.
  const heading = useFocusOnMount();
  return (
    <Stack gap={space.xs} style={{ marginBottom: space.xl }}>
      <Txt ref={heading} variant="h1" weight="black" accessibilityRole="header" aria-level={1}>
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

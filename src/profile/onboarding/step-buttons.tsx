import { he } from '@/i18n/he';
import { Banner, Button, Stack, space } from '@/ui';
import type { Onboarding } from './use-onboarding';

/** The next and back buttons, with a warning when an answer has to be corrected first. */
export function StepButtons({ wizard }: { wizard: Onboarding }) {
  const { common } = he;
  const { warning, isLastQuestion, canContinue, busy, next, back } = wizard;
  return (
    <Stack gap={space.sm} style={{ marginTop: 'auto', paddingTop: space.xxl }}>
      {warning ? <Banner tone="warning" title={warning} /> : null}
      <Button
        size="lg"
        label={common.next}
        loading={busy && isLastQuestion}
        disabled={!canContinue}
        onPress={next}
      />
      <Button variant="ghost" label={common.back} onPress={back} />
    </Stack>
  );
}

import { he } from '@/i18n/he';
import { Button, Card, Stack, Txt } from '@/ui';
import type { MealCapture } from '../use-meal-capture';

export function Consent({ capture }: { capture: MealCapture }) {
  const { ai, common } = he;
  return (
    <Card>
      <Stack>
        <Txt>{ai.consentBody}</Txt>
        <Txt variant="bodySm" tone="muted">
          {ai.consentStays}
        </Txt>
        <Button label={ai.consentAction} onPress={capture.acceptMealAiConsent} />
        <Button variant="ghost" label={common.cancel} onPress={capture.cancelMealCapture} />
      </Stack>
    </Card>
  );
}

import { useApp } from '@/shell/use-app';
import { Button, Stack, space } from '@/ui';
import type { Onboarding } from './use-onboarding';

type StepButtonsProps = { wizard: Onboarding; disabled?: boolean };

export function StepButtons({ wizard: { step, next, back, busy }, disabled }: StepButtonsProps) {
  const { common } = useApp().strings;
  return (
    <Stack gap={space.sm} style={{ marginTop: 'auto', paddingTop: space.xxl }}>
      <Button
        size="lg"
        label={common.next}
        loading={busy && step === 'share'}
        disabled={disabled}
        onPress={next}
      />
      <Button variant="ghost" label={common.back} onPress={back} />
    </Stack>
  );
}

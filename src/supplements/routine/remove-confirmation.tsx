import { he } from '@/i18n/he';
import { Button, Stack, Txt } from '@/ui';

type RemoveConfirmationProps = {
  isBusy: boolean;
  isDisabled: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

export function RemoveConfirmation(props: RemoveConfirmationProps) {
  const { common, supplements } = he;
  return (
    <Stack>
      <Stack gap={2}>
        <Txt weight="bold">{supplements.removeConfirmTitle}</Txt>
        <Txt variant="bodySm" tone="muted">
          {supplements.removeConfirmBody}
        </Txt>
      </Stack>
      <Button
        variant="danger"
        label={supplements.removeConfirm}
        loading={props.isBusy}
        disabled={props.isDisabled}
        onPress={props.onConfirm}
      />
      <Button variant="ghost" label={common.cancel} onPress={props.onCancel} />
    </Stack>
  );
}

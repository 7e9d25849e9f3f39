import { he } from '@/i18n/he';
import { Button, Stack, Txt, useFocusOnMount } from '@/ui';

type RemoveConfirmationProps = {
  isBusy: boolean;
  isDisabled: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

/** Replaces the remove button after it was pressed. */
export function RemoveConfirmation(props: RemoveConfirmationProps) {
  const { common, supplements } = he;
  const question = useFocusOnMount();
  return (
    <Stack>
      <Stack gap={2}>
        <Txt ref={question} weight="bold">
          {supplements.removeConfirmTitle}
        </Txt>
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

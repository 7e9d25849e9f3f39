import { type ComponentRef, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { Button, Stack, Txt } from '@/ui';

type RemoveConfirmationProps = {
  isBusy: boolean;
  isDisabled: boolean;
  onConfirm: () => void;
  onCancel: () => void;
};

/** It takes the place of the button that was pressed: a screen reader goes on here. */
export function RemoveConfirmation(props: RemoveConfirmationProps) {
  const { common, supplements } = he;
  const question = useRef<ComponentRef<typeof Text>>(null);
  useEffect(() => {
    if (question.current) system.focusOn(question.current);
  }, []);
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

import { useState } from 'react';
import { Button, Stack, space, Txt } from '@/ui';

type ConfirmButtonProps = {
  label: string;
  question: string;
  keepLabel: string;
  disabled?: boolean;
  onConfirm(): void;
};

/**
 * A button for an irreversible action, which needs a second press. The cancel button appears in the
 * place of the first press, so that pressing twice by accident does nothing.
 */
export function ConfirmButton({
  label,
  question,
  keepLabel,
  disabled,
  onConfirm,
}: ConfirmButtonProps) {
  const [isAsking, setIsAsking] = useState(false);
  if (!isAsking) {
    return (
      <Button variant="ghost" label={label} disabled={disabled} onPress={() => setIsAsking(true)} />
    );
  }
  return (
    <Stack gap={space.sm}>
      <Txt variant="caption" tone="danger" aria-live="polite">
        {question}
      </Txt>
      <Button variant="secondary" label={keepLabel} onPress={() => setIsAsking(false)} />
      <Button variant="danger" label={label} disabled={disabled} onPress={onConfirm} />
    </Stack>
  );
}

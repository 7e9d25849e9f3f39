import { useState } from 'react';
import { Button, Stack, space, Txt } from '@/ui';

type ConfirmButtonProps = {
  label: string;
  question: string;
  keepLabel: string;
  disabled?: boolean;
  onConfirm(): void;
};

/** For what cannot be brought back. The way out stands where the first press was. */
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

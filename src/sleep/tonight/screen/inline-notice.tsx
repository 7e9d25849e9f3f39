import { Button, Stack, space, Txt } from '@/ui';

type InlineNoticeProps = {
  text: string;
  actionLabel?: string;
  onAction?: () => void;
  isBusy?: boolean;
};

/** A note within a card, with an optional button. */
export function InlineNotice({ text, actionLabel, onAction, isBusy = false }: InlineNoticeProps) {
  return (
    <Stack gap={space.sm}>
      <Txt variant="caption" tone="muted" aria-live="polite">
        {text}
      </Txt>
      {actionLabel ? (
        <Button variant="secondary" label={actionLabel} loading={isBusy} onPress={onAction} />
      ) : null}
    </Stack>
  );
}

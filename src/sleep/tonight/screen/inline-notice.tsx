import { Button, Stack, space, Txt } from '@/ui';

type InlineNoticeProps = {
  text: string;
  actionLabel?: string;
  onAction?: () => void;
  isBusy?: boolean;
};

/** What is not as it should be, with the way out of it. */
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

import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Button, Stack, space, type TextTone, Txt } from '@/ui';

type InlineNoticeProps = {
  text: string;
  tone?: TextTone;
  actionLabel?: string;
  onAction?: () => void;
  isBusy?: boolean;
};

/** A note within a card, with an optional button. */
export function InlineNotice({
  text,
  tone = 'muted',
  actionLabel,
  onAction,
  isBusy = false,
}: InlineNoticeProps) {
  return (
    <Stack gap={space.sm}>
      <Txt variant="caption" tone={tone} aria-live="polite">
        {text}
      </Txt>
      {actionLabel ? (
        <Button variant="secondary" label={actionLabel} loading={isBusy} onPress={onAction} />
      ) : null}
    </Stack>
  );
}

/** The button opens the permissions screen. */
export function PermissionNotice({
  actionLabel = he.sleep.openPermissions,
  ...notice
}: Pick<InlineNoticeProps, 'text' | 'tone' | 'actionLabel'>) {
  const router = useRouter();
  return (
    <InlineNotice
      {...notice}
      actionLabel={actionLabel}
      onAction={() => router.push('/settings/permissions')}
    />
  );
}

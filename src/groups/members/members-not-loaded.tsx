import { he } from '@/i18n/he';
import { Button, Card, Stack, Txt } from '@/ui';

type MembersNotLoadedProps = { onReload: () => void; text?: string };

/** Card with a retry button, in place of members that are missing. */
export function MembersNotLoaded({
  onReload,
  text = he.groups.membersLoadFailed,
}: MembersNotLoadedProps) {
  return (
    <Card>
      <Stack>
        <Txt tone="warning">{text}</Txt>
        <Button variant="secondary" label={he.common.retry} onPress={onReload} />
      </Stack>
    </Card>
  );
}

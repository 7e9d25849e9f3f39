import { he } from '@/i18n/he';
import { Button, Card, Stack, Txt } from '@/ui';

/** Error card with a retry button, in place of the member list. */
export function MembersNotLoaded({ onReload }: { onReload: () => void }) {
  const { common, groups } = he;
  return (
    <Card>
      <Stack>
        <Txt tone="warning">{groups.membersLoadFailed}</Txt>
        <Button variant="secondary" label={common.retry} onPress={onReload} />
      </Stack>
    </Card>
  );
}

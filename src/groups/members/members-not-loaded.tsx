import { he } from '@/i18n/he';
import { Button, Card, Stack, Txt } from '@/ui';

/** In place of members who could not be read. */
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

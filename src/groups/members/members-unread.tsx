import { useApp } from '@/shell/use-app';
import { Button, Card, Stack, Txt } from '@/ui';

/** In place of members who could not be read. */
export function MembersUnread({ onReload }: { onReload: () => void }) {
  const { common, groups } = useApp().strings;
  return (
    <Card>
      <Stack>
        <Txt tone="warning">{groups.membersLoadFailed}</Txt>
        <Button variant="secondary" label={common.retry} onPress={onReload} />
      </Stack>
    </Card>
  );
}

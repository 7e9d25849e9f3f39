import { useState } from 'react';
import type { GroupRecord } from '@/api/group-schemas';
import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { AppHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import {
  Badge,
  Banner,
  Button,
  FriendsIcon,
  PageIntro,
  Row,
  Screen,
  Stack,
  space,
  useTheme,
} from '@/ui';
import { NoGroupPaths } from '../enter/no-group-paths';
import { GroupNotLoaded } from '../group-not-loaded';
import { useRefreshLink } from '../use-refresh-link';
import { GroupChoice } from './group-choice';
import { useFriends } from './use-friends';

/** The Friends tab: the owner's groups, and the members and week of the selected one. */
export function FriendsScreen() {
  const { refreshGroups } = useApp();
  const { friends, groups, uiAccount } = he;
  const { colors } = useTheme();
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [sharingFailed, setSharingFailed] = useState(false);
  const reading = useFriends(selectedId);
  const { data, error } = reading;

  const openGroup = (group: GroupRecord, failed: boolean) => {
    setSelectedId(group.id);
    setSharingFailed(failed);
    refreshGroups();
  };
  if (!data) {
    return (
      <Screen>
        <AppHeader />
        <GroupNotLoaded reading={reading} />
      </Screen>
    );
  }
  return (
    <Screen>
      <AppHeader />
      <PageIntro
        title={friends.title}
        subtitle={friends.subtitle}
        eyebrow={uiAccount.groupEyebrow}
        icon={<FriendsIcon color={colors.action} />}
      />
      <Stack gap={space.lg}>
        <RefreshButton reading={reading} />
        {error ? <Banner tone="warning" title={groups.refreshFailedKeepData} /> : null}
        <OfflineBadge />
        {sharingFailed ? <Banner tone="warning" title={groups.sharing.newGroupSaveFailed} /> : null}
        {data.groups.length > 0 ? (
          <GroupChoice
            data={data}
            selectedId={selectedId}
            onSelect={setSelectedId}
            onEnter={openGroup}
            reading={reading}
          />
        ) : (
          <NoGroupPaths onDone={openGroup} />
        )}
      </Stack>
    </Screen>
  );
}

function RefreshButton({ reading }: { reading: ReturnType<typeof useFriends> }) {
  const { action, onAction } = useRefreshLink(reading);
  return (
    <Row>
      <Button
        variant="ghost"
        fullWidth={false}
        label={action}
        loading={reading.loading}
        onPress={onAction}
      />
    </Row>
  );
}

function OfflineBadge() {
  const { auth } = he;
  const { offline } = useSession();
  if (!offline) return null;
  return (
    <Row>
      <Badge tone="warning" label={auth.offlineBadge} />
    </Row>
  );
}

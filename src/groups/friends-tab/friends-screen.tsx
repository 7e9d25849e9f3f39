import { useLocalSearchParams } from 'expo-router';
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
import { addressText } from '../address-text';
import { NoGroupPaths } from '../enter/no-group-paths';
import { GroupNotLoaded } from '../group-not-loaded';
import { useRefreshLink } from '../use-refresh-link';
import { GroupChoice } from './group-choice';
import { useFriends } from './use-friends';

export function FriendsScreen() {
  const { refreshGroups } = useApp();
  const { friends, groups, uiAccount } = he;
  const { colors } = useTheme();
  const [selectedId, setSelectedId] = useSelectedGroup();
  const [sharingFailed, setSharingFailed] = useState(false);
  const reading = useFriends(selectedId);
  const { data, error } = reading;

  const enter = (group: GroupRecord, failed: boolean) => {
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
  const hasGroups = data.groups.length > 0;
  const { title, subtitle } = friends;
  const ownGroups = { title, subtitle, eyebrow: uiAccount.groupEyebrow };
  const noGroup = { title: groups.noGroupTitle, subtitle: groups.noGroupBody, eyebrow: title };
  return (
    <Screen>
      <AppHeader />
      <PageIntro
        {...(hasGroups ? ownGroups : noGroup)}
        icon={<FriendsIcon color={colors.action} />}
      />
      <Stack gap={space.lg}>
        <Refresh reading={reading} />
        {error ? <Banner tone="warning" title={groups.refreshFailedKeepData} /> : null}
        <OfflineBadge />
        {sharingFailed ? <Banner tone="warning" title={groups.sharing.newGroupSaveFailed} /> : null}
        {hasGroups ? (
          <GroupChoice
            data={data}
            selectedId={selectedId}
            onSelect={setSelectedId}
            onEnter={enter}
            reading={reading}
          />
        ) : (
          <NoGroupPaths onDone={enter} />
        )}
      </Stack>
    </Screen>
  );
}

/** The group that the person chose here, or has just joined by a link; null for the first one. */
function useSelectedGroup() {
  const joinedId = addressText(useLocalSearchParams().groupId) || null;
  const [selected, setSelected] = useState({ joinedId, id: joinedId });
  if (joinedId !== selected.joinedId) setSelected({ joinedId, id: joinedId });
  return [selected.id, (id: string) => setSelected({ joinedId, id })] as const;
}

function Refresh({ reading }: { reading: ReturnType<typeof useFriends> }) {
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

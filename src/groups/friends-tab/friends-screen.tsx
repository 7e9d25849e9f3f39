import { type ComponentRef, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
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
  ScrollAnchor,
  Stack,
  space,
  useScrollTo,
  useTheme,
} from '@/ui';
import { NoGroupPaths } from '../enter/no-group-paths';
import { GroupNotLoaded } from '../group-not-loaded';
import { useRefreshLink } from '../use-refresh-link';
import { GroupChoice } from './group-choice';
import { type ShownGroup, useFriends } from './use-friends';

/** The Friends tab: the owner's groups, and the members and week of the selected one. */
export function FriendsScreen() {
  const { refreshGroups } = useApp();
  const { offline } = useSession();
  const { friends, groups, uiAccount } = he;
  const { colors } = useTheme();
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const reading = useFriends(selectedId);
  const { data, error } = reading;
  const [unsharedId, setUnsharedId] = useUnsharedGroup(data?.shown ?? null);

  const openGroup = (group: GroupRecord, failed: boolean) => {
    setSelectedId(group.id);
    setUnsharedId(failed ? group.id : null);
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
        {offline ? <OfflineBadge /> : null}
        {unsharedId ? <UnsharedNotice key={unsharedId} /> : null}
        <ScrollAnchor partsAbove={[error, offline, unsharedId].filter(Boolean).length}>
          {data.groups.length > 0 ? (
            <GroupChoice
              data={data}
              selectedId={selectedId}
              onSelect={setSelectedId}
              onEnter={openGroup}
              onReload={reading.reload}
            />
          ) : (
            <NoGroupPaths onDone={openGroup} />
          )}
        </ScrollAnchor>
      </Stack>
    </Screen>
  );
}

/** The new group for which the sharing choice was not saved, until it shows something of the owner. */
function useUnsharedGroup(shown: ShownGroup | null) {
  const { ownerId } = useApp().session;
  const [groupId, setGroupId] = useState<string | null>(null);
  const members = shown?.group.id === groupId ? shown.members : null;
  const me = members?.find(({ userId }) => userId === ownerId);
  if (Object.values(me?.sharing?.visibility ?? {}).includes(true)) setGroupId(null);
  return [groupId, setGroupId] as const;
}

/** Scrolls to itself: the button that creates a group is far below. */
function UnsharedNotice() {
  const box = useRef<ComponentRef<typeof View>>(null);
  const scrollHere = useEffectEvent(useScrollTo(box));
  useEffect(() => scrollHere(), []);
  return (
    <View ref={box}>
      <Banner tone="warning" title={he.groups.sharing.newGroupSaveFailed} />
    </View>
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
  return (
    <Row>
      <Badge tone="warning" label={he.auth.offlineBadge} />
    </Row>
  );
}

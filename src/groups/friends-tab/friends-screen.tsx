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
  ScrollAnchor,
  Stack,
  space,
  useTheme,
} from '@/ui';
import { NoGroupPaths } from '../enter/no-group-paths';
import { GroupNotLoaded } from '../group-not-loaded';
import { useRefreshLink } from '../use-refresh-link';
import { GroupChoice } from './group-choice';
import { ScrollHere } from './scroll-here';
import { type ShownGroup, useFriends } from './use-friends';

/** The Friends tab: the owner's groups, and the members and week of the selected one. */
export function FriendsScreen() {
  const { refreshGroups } = useApp();
  const { offline } = useSession();
  const { friends, groups, uiAccount } = he;
  const { colors } = useTheme();
  const [chosen, choose] = useChosenGroup();
  const reading = useFriends(chosen.id);
  const { data, error } = reading;
  const [unsharedId, setUnsharedId] = useUnsharedGroup(data?.shown ?? null);

  // The first group also appears without a press, after the response to joining it was lost.
  if (data?.groups.length === 0 && !chosen.isNew) choose({ isNew: true });

  const select = (groupId: string, isNew = false) => {
    choose({ id: groupId, isNew });
    // Shows that it loads, instead of the failure of an earlier refresh.
    reading.reload();
  };
  const openGroup = (group: GroupRecord, failed: boolean) => {
    select(group.id, true);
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
  const isSwitching =
    chosen.id !== data.shown?.group.id && data.groups.some(({ id }) => id === chosen.id);
  const hasOldData = error !== null && !isSwitching;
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
        {hasOldData ? <Banner tone="warning" title={groups.refreshFailedKeepData} /> : null}
        {offline ? <OfflineBadge /> : null}
        {unsharedId ? (
          <ScrollHere key={unsharedId} isWanted>
            <Banner tone="warning" title={groups.sharing.newGroupSaveFailed} />
          </ScrollHere>
        ) : null}
        <ScrollAnchor partsAbove={[hasOldData, offline, unsharedId].filter(Boolean).length}>
          {data.groups.length > 0 ? (
            <GroupChoice
              data={data}
              reading={reading}
              switchingTo={isSwitching ? chosen.id : null}
              isNew={chosen.isNew && !unsharedId}
              onSelect={select}
              onEnter={openGroup}
            />
          ) : (
            <NoGroupPaths onDone={openGroup} />
          )}
        </ScrollAnchor>
      </Stack>
    </Screen>
  );
}

/** The group that was chosen, if any, and whether it is new to the owner. */
function useChosenGroup() {
  /** The group that was joined by a link, on another screen. */
  const { joined = null } = useLocalSearchParams<{ joined?: string }>();
  const [chosen, setChosen] = useState({ id: joined, isNew: joined !== null, joined });
  if (joined && joined !== chosen.joined) setChosen({ id: joined, isNew: true, joined });
  const choose = (change: { id?: string; isNew: boolean }) =>
    setChosen((before) => ({ ...before, ...change }));
  return [chosen, choose] as const;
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

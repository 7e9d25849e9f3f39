import { useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { SubScreenHeader, useGoBack } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import { Card, FriendsIcon, PageIntro, Screen, Stack, StateView, space, Txt, useTheme } from '@/ui';
import { isGroupManager } from '../group-display';
import { GroupNotLoaded } from '../group-not-loaded';
import { GroupInvite } from '../invite/group-invite';
import { type GroupSection, GroupSections } from '../members/group-sections';
import { MemberList } from '../members/member-list';
import { textParam } from '../route-param';
import { OwnSharing } from '../sharing/own-sharing';
import { useRefreshLink } from '../use-refresh-link';
import { GroupWeek } from './group-week';
import { type Group, useGroup } from './use-group';

/** One group: its members today, the owner's sharing, and the week's league. */
export function GroupScreen() {
  const { common, groups } = he;
  const { groupId: groupIdParam, section } = useLocalSearchParams();
  const groupId = textParam(groupIdParam);
  const goBack = useGoBack();
  const group = useGroup(groupId);
  const { data, error, loading } = group;
  const isMissing = !data && !error && !loading;
  return (
    <Screen>
      <SubScreenHeader title={groups.title} />
      {isMissing ? (
        <StateView
          state="error"
          title={groups.groupNotFound}
          actionLabel={common.back}
          onAction={goBack}
        />
      ) : null}
      {!data && !isMissing ? <GroupNotLoaded reading={group} onBack={goBack} /> : null}
      {data ? (
        <Content
          key={groupId}
          groupId={groupId}
          group={data}
          reading={group}
          opensOn={section === 'week' ? 'week' : 'today'}
        />
      ) : null}
    </Screen>
  );
}

type ContentProps = {
  groupId: string;
  group: Group;
  reading: ReturnType<typeof useGroup>;
  opensOn: GroupSection;
};

function Content({ groupId, group, reading, opensOn }: ContentProps) {
  const { session } = useApp();
  const { groups, uxRefresh } = he;
  const { colors } = useTheme();
  const [section, setSection] = useState(opensOn);
  const { name, members, leaderboard } = group;
  const me = members.find(({ userId }) => userId === session.ownerId);
  const isManager = me !== undefined && isGroupManager(me);
  const memberProps = { groupId, members, onReload: reading.reload };
  const refresh = useRefreshLink({ loading: reading.loading, reload: reading.refresh });
  return (
    <>
      <PageIntro
        title={name}
        subtitle={uxRefresh.groupDetailBody}
        eyebrow={counted(members.length, 'friends')}
        icon={<FriendsIcon color={colors.action} />}
      />
      <Stack gap={space.lg}>
        {me ? (
          <Card testID="group-invite-panel">
            <Stack>
              <Txt variant="bodySm" tone="muted">
                {groups.inviteBody}
              </Txt>
              <GroupInvite groupId={groupId} isManager={isManager} withCode />
            </Stack>
          </Card>
        ) : null}
        <GroupSections value={section} onChange={setSection} />
        {section === 'today' ? (
          <MemberList {...memberProps} {...refresh} isOutdated={reading.error !== null} />
        ) : null}
        {section === 'sharing' && me ? <OwnSharing {...memberProps} groupName={name} /> : null}
        {section === 'week' ? (
          <GroupWeek
            leaderboard={leaderboard}
            isRefreshing={reading.loading}
            onRefresh={refresh.onAction}
          />
        ) : null}
      </Stack>
    </>
  );
}

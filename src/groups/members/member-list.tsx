import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import type { MemberRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { AdaptiveGrid, Banner, Card, Deferred, ScrollAnchor, SectionHeader, Txt } from '@/ui';
import { GroupMemberCard } from './member-card';
import { MembersNotLoaded } from './members-not-loaded';

export type GroupMembersProps = {
  groupId: string;
  /** Null when they could not be read. */
  members: readonly MemberRecord[] | null;
  onReload: () => void;
};

type MemberListProps = GroupMembersProps & {
  action?: string;
  onAction?: () => void;
  /** The last refresh has failed. */
  isOutdated?: boolean;
};

/** Cards of all members of a group. */
export function MemberList(props: MemberListProps) {
  const { groupId, members, onReload, action, onAction, isOutdated = false } = props;
  const { session } = useApp();
  const { friends, groups, uxRefresh } = he;
  const router = useRouter();

  const open = ({ userId }: MemberRecord) => {
    if (userId === session.ownerId) router.push('/profile');
    else router.push({ pathname: '/friend/[groupId]/[userId]', params: { groupId, userId } });
  };
  return (
    <>
      <SectionHeader
        title={groups.todayTogether}
        subtitle={uxRefresh.groupTodayBody}
        action={action}
        onAction={onAction}
      />
      {isOutdated ? <Banner tone="warning" title={groups.refreshFailedKeepData} /> : null}
      {members === null ? <MembersNotLoaded onReload={onReload} /> : null}
      {members?.length === 0 ? (
        <Card>
          <Txt tone="muted">{friends.emptyGroupBody}</Txt>
        </Card>
      ) : null}
      <ScrollAnchor partsAbove={Number(isOutdated)}>
        <AdaptiveGrid minItemWidth={300}>
          {members?.map((member, index) => {
            const card = <GroupMemberCard member={member} onOpen={() => open(member)} />;
            // Those further down are rendered after the first paint.
            return (
              <Fragment key={member.userId}>
                {index === 0 ? card : <Deferred>{card}</Deferred>}
              </Fragment>
            );
          })}
        </AdaptiveGrid>
      </ScrollAnchor>
    </>
  );
}

import { useState } from 'react';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { Badge, Card, Row, Stack, space, Txt } from '@/ui';
import { groupDisplayName, isGroupManager } from '../group-display';
import { besideTile, GroupTile } from '../group-selector-card';
import { GroupInvite } from '../invite/group-invite';
import { type GroupSection, GroupSections } from '../members/group-sections';
import { MemberList } from '../members/member-list';
import { OwnSharing } from '../sharing/own-sharing';
import type { ShownGroup } from './use-friends';
import { WeekSummary } from './week-summary';

type GroupPanelProps = { shown: ShownGroup; onReload: () => void };

/** The selected group in three sections: its members today, the owner's sharing, and the week. */
export function GroupPanel({ shown, onReload }: GroupPanelProps) {
  const { group, members, leaderboard } = shown;
  const [section, setSection] = useState<GroupSection>('today');
  const memberProps = { groupId: group.id, members, onReload };
  return (
    <Stack gap={space.lg}>
      <Overview shown={shown} />
      <GroupSections value={section} onChange={setSection} />
      {section === 'today' ? <MemberList {...memberProps} /> : null}
      {section === 'sharing' ? (
        <OwnSharing {...memberProps} groupName={groupDisplayName(group)} />
      ) : null}
      {section === 'week' ? <WeekSummary groupId={group.id} leaderboard={leaderboard} /> : null}
    </Stack>
  );
}

function Overview({ shown: { group, members } }: { shown: ShownGroup }) {
  const { groups } = he;
  const isManager = isGroupManager(group);
  const count = group.memberCount ?? members?.length;
  return (
    <Card testID="selected-group-overview">
      <Stack>
        <Row wrap gap={space.md}>
          <GroupTile />
          <Stack gap={space.xxs} style={besideTile}>
            <Txt variant="h3" weight="bold">
              {groupDisplayName(group)}
            </Txt>
            <Txt variant="bodySm" tone="muted">
              {count === undefined ? groups.membersLoadFailed : counted(count, 'friends')}
            </Txt>
          </Stack>
          {isManager ? <Badge label={groups.roleManager} tone="info" /> : null}
        </Row>
        <GroupInvite groupId={group.id} isManager={isManager} />
      </Stack>
    </Card>
  );
}

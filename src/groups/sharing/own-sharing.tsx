import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { GroupMembersProps } from '../members/member-list';
import { MembersNotLoaded } from '../members/members-not-loaded';
import { GroupSharingControls } from './sharing-controls';

type OwnSharingProps = GroupMembersProps & { groupName: string };

/** The owner's sharing switches for a group, read from their own entry in the member list. */
export function OwnSharing(props: OwnSharingProps) {
  const { groupId, groupName, members, onReload } = props;
  const { ownerId } = useApp().session;
  const me = members?.find(({ userId }) => userId === ownerId);
  if (!me) {
    const text = members ? he.friends.emptyGroupBody : undefined;
    return <MembersNotLoaded onReload={onReload} text={text} />;
  }
  return (
    <GroupSharingControls groupId={groupId} groupName={groupName} member={me} onSaved={onReload} />
  );
}

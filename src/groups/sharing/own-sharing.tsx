import { useApp } from '@/screen/use-app';
import type { ListedMembers } from '../members/member-list';
import { MembersNotLoaded } from '../members/members-not-loaded';
import { GroupSharingControls } from './sharing-controls';

type OwnSharingProps = ListedMembers & { groupName: string };

/** What the owner shows the group; their choice is in their own record among the members. */
export function OwnSharing(props: OwnSharingProps) {
  const { groupId, groupName, members, onReload } = props;
  const { ownerId } = useApp().session;
  const me = members?.find(({ userId }) => userId === ownerId);
  if (!me) return <MembersNotLoaded onReload={onReload} />;
  return (
    <GroupSharingControls groupId={groupId} groupName={groupName} member={me} onSaved={onReload} />
  );
}

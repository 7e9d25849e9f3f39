import { ApiError } from '@/api/api-error';
import { getMyGroups } from '@/api/groups';
import { getOwnGroupSharing } from '@/api/sharing';
import { groupDisplayName } from '../group-display';

/** Reads the owner's sharing of each group. Fails when any response is about another account. */
export async function loadOwnGroupSharingControls(ownerId: string) {
  const groups = await getMyGroups();
  return Promise.all(
    groups.map(async (group) => {
      const { userId, sharing } = await getOwnGroupSharing(group.id);
      if (userId !== ownerId) throw new ApiError('invalidResponse');
      const member = { userId, sharing: { ...sharing, updatedAt: null } };
      return { groupId: group.id, groupName: groupDisplayName(group), member };
    }),
  );
}

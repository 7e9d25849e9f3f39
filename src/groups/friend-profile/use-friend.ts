import { getMemberDisplayProfile } from '@/api/groups';
import { useAsyncData } from '@/screen/use-async-data';
import { readMembers } from '../members/read-members';
import { useGroupReadRefresh } from '../use-group-read-refresh';

/** One member as the group sees them; null when there is no such member, or no more. */
export function useFriend(groupId: string, userId: string) {
  return useAsyncData(
    async () => {
      if (!groupId || !userId) return null;
      const members = await readMembers(groupId);
      const member = members?.find((each) => each.userId === userId);
      if (!member) return null;
      const profile = await getMemberDisplayProfile(groupId, userId).catch(() => null);
      return { member, profile };
    },
    [groupId, userId],
    useGroupReadRefresh(),
  );
}

export type Friend = NonNullable<ReturnType<typeof useFriend>['data']>;

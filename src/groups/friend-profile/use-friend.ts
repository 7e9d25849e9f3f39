import { getMemberDisplayProfile } from '@/api/groups';
import { logFailure } from '@/platform/log-failure';
import { useAsyncData } from '@/screen/use-async-data';
import { listGroupMembers } from '../group-calls';
import { useGroupReadRefresh } from '../use-group-read-refresh';

/** A member with their display profile; null when they are not in the group. */
export function useFriend(groupId: string, userId: string) {
  return useAsyncData(
    async () => {
      if (!groupId || !userId) return null;
      const members = await listGroupMembers(groupId);
      const member = members.find((each) => each.userId === userId);
      if (!member) return null;
      const profile = await getMemberDisplayProfile(groupId, userId).catch(
        logFailure('reading the display profile of a group member'),
      );
      return { member, profile: profile ?? null };
    },
    [groupId, userId],
    { refreshOn: useGroupReadRefresh() },
  );
}

export type Friend = NonNullable<ReturnType<typeof useFriend>['data']>;

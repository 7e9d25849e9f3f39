import { z } from 'zod';
import type { GroupRecord, Leaderboard, MemberRecord } from '@/api/group-schemas';
import { getGroupMembers, getMyGroups } from '@/api/groups';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { chosenGroupKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { pullLeaderboard } from '../leaderboard-cache';
import { readIsNameHidden } from '../members/read-members';
import { useGroupReadRefresh } from '../use-group-read-refresh';

export type ShownGroup = {
  group: GroupRecord;
  /** Null when they could not be read: nobody is shown as they were before. */
  members: MemberRecord[] | null;
  leaderboard: Leaderboard | null;
  isNameHidden: boolean;
};

const unlessItFails = <Data>(reading: Promise<Data>) => reading.catch(() => null);

const chosenGroup = ownerRecord(chosenGroupKey, z.string(), 'text');

/** Whoever chose a group finds it again, also after the phone has closed the application. */
async function rememberChoice(store: Store, ownerId: string, selectedId: string | null) {
  if (!selectedId) return readRecord(store, chosenGroup(ownerId));
  void changeRecord(store, chosenGroup(ownerId), () => selectedId).catch(() => undefined);
  return selectedId;
}

/** The person's groups and what the chosen one shows; the first one when none was chosen. */
export function useFriends(selectedId: string | null) {
  const { store, session } = useApp();
  const { ownerId } = session;
  return useAsyncData(
    async () => {
      const chosenId = await rememberChoice(store, ownerId, selectedId);
      const groups = await getMyGroups();
      const group = groups.find(({ id }) => id === chosenId) ?? groups[0];
      if (!group) return { groups, shown: null };
      const [members, leaderboard, isNameHidden] = await Promise.all([
        unlessItFails(getGroupMembers(group.id)),
        unlessItFails(pullLeaderboard(group.id, { ownerId })),
        readIsNameHidden(ownerId),
      ]);
      const shown: ShownGroup = { group, members, leaderboard, isNameHidden };
      return { groups, shown };
    },
    [],
    [selectedId, ...useGroupReadRefresh()],
  );
}

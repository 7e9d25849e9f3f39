import { useEffect, useReducer, useState } from 'react';
import { getGroupMembers, getMyGroups } from '@/api/groups';
import { updateGroupMealPhotos, updateGroupSharingSummary } from '@/api/sharing';
import type { SharingChoice } from '@/api/sharing-schemas';
import { appState } from '@/platform/app-state';
import type { AppStateName } from '@/platform/app-state/types';
import { MINUTE_MS } from '@/platform/time-units';
import type { OwnerScope } from '@/screen/owner-scope';
import { useLatest } from '@/screen/use-latest';
import { dateKeyOf } from '@/store/days';
import { getMeals } from '@/store/meals';
import { GroupSharingSync } from './group-sharing-sync';
import { createGroupMealPhotoPublisher, makeGroupMealThumbnail } from './meal-photos';
import { groupSharingSummary, sharedOn } from './sharing-summary';
import { useAccountGroup } from './use-account-group';

const POLL_MS = MINUTE_MS;
/** A sign-out waits no longer for a server that does not answer. */
const LONGEST_END_MS = 3000;

/** The last saved choice for each group. */
type SavedSharing = Record<string, SharingChoice>;
export const NOTHING_SAVED: SavedSharing = {};

type SharingScope = Pick<OwnerScope, 'store' | 'timeZone' | 'signal'> & {
  /** Null while nothing may be shared. */
  sharingOwnerId: string | null;
};

/** Builds the sync for the record of a scope, which is read again at each step. */
export function createGroupSharingSync(getScope: () => SharingScope, onUpdated: () => void) {
  const owner = {
    getCurrentOwnerId() {
      const { store, sharingOwnerId, signal } = getScope();
      // A store that is only in memory would report a day without any entries.
      return store.keepsRecords && !signal.aborted ? sharingOwnerId : null;
    },
    getCurrentDay: () => dateKeyOf(new Date(), getScope().timeZone),
  };
  return new GroupSharingSync({
    ...owner,
    dayForTimestamp: (timestamp) => sharedOn(timestamp, getScope().timeZone),
    getMyGroups,
    getGroupMembers,
    async buildSummary(ownerId, visibility) {
      if (owner.getCurrentOwnerId() !== ownerId) throw new Error('Group sharing owner changed');
      const { store, timeZone } = getScope();
      return groupSharingSummary(store, ownerId, owner.getCurrentDay(), timeZone, visibility);
    },
    updateSummary: updateGroupSharingSummary,
    syncMealPhotos: createGroupMealPhotoPublisher({
      ...owner,
      getMeals: async (ownerId, date) =>
        (await getMeals(getScope().store, ownerId, date)).map(({ meal }) => meal),
      makeThumbnail: makeGroupMealThumbnail,
      upload: updateGroupMealPhotos,
    }),
    onUpdated,
  });
}

/** Shares the owner's day with their groups while the application is in the foreground. */
export function useGroupSharing(scope: SharingScope & Pick<OwnerScope, 'version'>) {
  const { sharingOwnerId, timeZone, version } = scope;
  const [groupsVersion, refreshGroups] = useReducer((count: number) => count + 1, 0);
  const groupId = useAccountGroup(sharingOwnerId, groupsVersion);
  const [groupSharingVersion, onUpdated] = useReducer((count: number) => count + 1, 0);
  const getScope = useLatest(scope);
  const [sync] = useState(() => createGroupSharingSync(getScope, onUpdated));
  const [savedSharing, setSavedSharing] = useState(NOTHING_SAVED);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the zone and `groupsVersion` trigger a pass
  useEffect(() => {
    const follow = (state: AppStateName) => {
      sync.setSession(sharingOwnerId, state === 'active' || state === 'unknown');
      void sync.requestSync({ invalidateGroups: true });
    };
    follow(appState.current());
    return appState.subscribe(follow);
  }, [sync, sharingOwnerId, timeZone, groupsVersion]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `version` says that data has changed
  useEffect(() => {
    void sync.requestSync();
  }, [sync, version]);

  useEffect(() => {
    const poll = setInterval(() => void sync.requestSync(), POLL_MS);
    return () => {
      clearInterval(poll);
      sync.stop();
    };
  }, [sync]);

  return {
    groupId,
    refreshGroups,
    groupSharingVersion,
    syncGroupSharing: () => sync.requestSync(),
    /** Before a sign-out: sends what was just changed, and nothing after it. */
    async endGroupSharing() {
      const isLate = new Promise((resolve) => setTimeout(resolve, LONGEST_END_MS));
      await Promise.race([sync.leave(), isLate]);
    },
    /** Shared by all screens with the sharing switches of a group. */
    savedSharing,
    setSavedSharing,
  };
}

/** What the hook contributes to `useApp()`; `groupId` is part of its `session` instead. */
export type SharingState = Omit<ReturnType<typeof useGroupSharing>, 'groupId'>;

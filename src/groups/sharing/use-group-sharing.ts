import { useEffect, useReducer, useRef, useState } from 'react';
import { appState } from '@/platform/app-state';
import type { AppStateName } from '@/platform/app-state/types';
import type { OwnerScope } from '@/screen/owner-scope';
import { type GroupSharing, startGroupSharing } from './group-sharing';
import { createGroupMealPhotoPublisher } from './meal-photos';
import { useAccountGroup } from './use-account-group';

type SharingScope = Pick<OwnerScope, 'store' | 'accountOwnerId' | 'timeZone' | 'version'>;

/** The owner's groups, and what they see of the owner while the application is in front. */
export function useGroupSharing(scope: SharingScope) {
  const { store, accountOwnerId, timeZone, version } = scope;
  const { groupId, readGroup } = useAccountGroup(accountOwnerId);
  const [groupSharingVersion, onUpdated] = useReducer((count: number) => count + 1, 0);
  const [publishPhotos] = useState(createGroupMealPhotoPublisher);
  const running = useRef<GroupSharing | null>(null);

  useEffect(() => {
    // A store that keeps nothing would tell the groups of a day on which nothing happened.
    if (!accountOwnerId || !store.keepsRecords) return;
    const sharing = { store, ownerId: accountOwnerId, timeZone, publishPhotos, onUpdated };
    const end = () => {
      running.current?.stop();
      running.current = null;
    };
    const follow = (state: AppStateName) => {
      const isInFront = state === 'active' || state === 'unknown';
      if (!isInFront) end();
      else if (!running.current) running.current = startGroupSharing(sharing);
    };
    follow(appState.current());
    const stopFollowing = appState.subscribe(follow);
    return () => {
      stopFollowing();
      end();
    };
  }, [store, accountOwnerId, timeZone, publishPhotos]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: new data may be something to share
  useEffect(() => {
    running.current?.request();
  }, [version]);

  const syncGroupSharing = async ({ atOnce = false } = {}) => {
    await running.current?.request({ afresh: true, atOnce });
  };
  const refreshGroups = () => {
    readGroup();
    void syncGroupSharing();
  };

  return { groupId, refreshGroups, groupSharingVersion, syncGroupSharing };
}

/** The group itself is part of the owner's identity. */
export type SharingState = Omit<ReturnType<typeof useGroupSharing>, 'groupId'>;

import { useEffect, useReducer, useRef, useState } from 'react';
import { appState } from '@/platform/app-state';
import type { AppStateName } from '@/platform/app-state/types';
import type { OwnerScope } from '@/screen/owner-scope';
import { type GroupSharingSync, startGroupSharingSync } from './group-sharing-sync';
import { createGroupMealPhotoPublisher } from './meal-photos';
import { useAccountGroup } from './use-account-group';

type SharingScope = Pick<OwnerScope, 'store' | 'accountOwnerId' | 'timeZone' | 'version'>;

/** Shares the owner's day with their groups while the application is in the foreground. */
export function useGroupSharing(scope: SharingScope) {
  const { store, accountOwnerId, timeZone, version } = scope;
  const { groupId, readGroup } = useAccountGroup(accountOwnerId);
  const [groupSharingVersion, onUpdated] = useReducer((count: number) => count + 1, 0);
  const [syncMealPhotos] = useState(createGroupMealPhotoPublisher);
  const running = useRef<GroupSharingSync | null>(null);

  useEffect(() => {
    // A store that is only in memory would report a day without any entries.
    if (!accountOwnerId || !store.keepsRecords) return;
    const sharing = { store, ownerId: accountOwnerId, timeZone, syncMealPhotos, onUpdated };
    const end = () => {
      running.current?.stop();
      running.current = null;
    };
    const onStateChange = (state: AppStateName) => {
      const isForeground = state === 'active' || state === 'unknown';
      if (!isForeground) end();
      else if (!running.current) running.current = startGroupSharingSync(sharing);
    };
    onStateChange(appState.current());
    const unsubscribe = appState.subscribe(onStateChange);
    return () => {
      unsubscribe();
      end();
    };
  }, [store, accountOwnerId, timeZone, syncMealPhotos]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: `version` says that data has changed
  useEffect(() => {
    running.current?.requestSync();
  }, [version]);

  const syncGroupSharing = async ({ atOnce = false } = {}) => {
    await running.current?.requestSync({ force: true, atOnce });
  };
  const refreshGroups = () => {
    readGroup();
    void syncGroupSharing();
  };

  return { groupId, refreshGroups, groupSharingVersion, syncGroupSharing };
}

/** What the hook contributes to `useApp()`; `groupId` is part of its `session` instead. */
export type SharingState = Omit<ReturnType<typeof useGroupSharing>, 'groupId'>;

import { useIsFocused } from 'expo-router';
import { useEffect, useReducer } from 'react';
import { appState } from '@/platform/app-state';
import { useApp } from '@/screen/use-app';
import { useFocusCount } from '@/screen/use-focus-count';

const GROUP_READ_REFRESH_MS = 30_000;

/**
 * Refresh dependencies for `useAsyncData` on screens that show a group. They change on each focus,
 * every 30 seconds while focused, and after the owner's own numbers were uploaded. Each focus also
 * starts such an upload.
 */
export function useGroupReadRefresh(): readonly unknown[] {
  const { groupSharingVersion, syncGroupSharing } = useApp();
  const [refreshCount, refresh] = useReducer((count: number) => count + 1, 0);
  const isFocused = useIsFocused();
  const focusCount = useFocusCount();

  // biome-ignore lint/correctness/useExhaustiveDependencies: `focusCount` restarts it on each return
  useEffect(() => {
    if (!isFocused) return;
    void syncGroupSharing();
    const timer = setInterval(() => {
      const state = appState.current();
      if (state === 'active' || state === 'unknown') refresh();
    }, GROUP_READ_REFRESH_MS);
    return () => clearInterval(timer);
  }, [isFocused, focusCount, syncGroupSharing]);

  return [groupSharingVersion, refreshCount, focusCount];
}

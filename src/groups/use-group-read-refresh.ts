import { useIsFocused } from 'expo-router';
import { useEffect, useReducer } from 'react';
import { appState } from '@/platform/app-state';
import { useApp } from '@/screen/use-app';
import { useFocusCount } from '@/screen/use-focus-count';

const GROUP_READ_REFRESH_MS = 30_000;

/**
 * When a screen that shows a group has to read it again: news for `useAsyncData`. That is whenever
 * somebody comes to look, every half minute while they do, and once the group has been told something
 * new of the owner, which each visit asks for.
 */
export function useGroupReadRefresh(): readonly unknown[] {
  const { groupSharingVersion, syncGroupSharing } = useApp();
  const [readings, readAgain] = useReducer((count: number) => count + 1, 0);
  const isSeen = useIsFocused();
  const focusCount = useFocusCount();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each visit begins anew
  useEffect(() => {
    if (!isSeen) return;
    void syncGroupSharing();
    const timer = setInterval(() => {
      const state = appState.current();
      if (state === 'active' || state === 'unknown') readAgain();
    }, GROUP_READ_REFRESH_MS);
    return () => clearInterval(timer);
  }, [isSeen, focusCount, syncGroupSharing]);

  return [groupSharingVersion, readings, focusCount];
}

import { useIsFocused } from 'expo-router';
import { useEffect, useReducer, useState } from 'react';
import { onReturn } from '@/platform/app-state/on-return';

type Focus = { count: number; at: number };

const refocus = ({ count }: Focus): Focus => ({ count: count + 1, at: Date.now() });

/** How often the screen was returned to, and when it was opened or last returned to. */
export function useLastFocus(): Focus {
  const [focus, increment] = useReducer(refocus, null, () => ({ count: 0, at: Date.now() }));
  const isFocused = useIsFocused();
  const [wasFocused, setWasFocused] = useState(isFocused);
  if (isFocused !== wasFocused) {
    setWasFocused(isFocused);
    if (isFocused) increment();
  }
  useEffect(() => (isFocused ? onReturn(increment) : undefined), [isFocused]);
  return focus;
}

/**
 * Changes whenever the screen regains focus or the application returns to the foreground. As a
 * dependency of `useAsyncData`, it reloads what may change elsewhere, such as permissions.
 */
export const useFocusCount = (): number => useLastFocus().count;

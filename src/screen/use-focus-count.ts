import { useIsFocused } from 'expo-router';
import { useEffect, useReducer, useState } from 'react';
import { onReturn } from '@/platform/app-state/on-return';

/**
 * Changes whenever the screen regains focus or the application returns to the foreground. As a
 * dependency of `useAsyncData`, it reloads what may change elsewhere, such as permissions.
 */
export function useFocusCount(): number {
  const [focusCount, increment] = useReducer((count: number) => count + 1, 0);
  const isFocused = useIsFocused();
  const [wasFocused, setWasFocused] = useState(isFocused);
  if (isFocused !== wasFocused) {
    setWasFocused(isFocused);
    if (isFocused) increment();
  }
  useEffect(() => (isFocused ? onReturn(increment) : undefined), [isFocused]);
  return focusCount;
}

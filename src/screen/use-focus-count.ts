import { useIsFocused } from 'expo-router';
import { useEffect, useReducer, useState } from 'react';
import { appState } from '@/platform/app-state';

/**
 * Another number whenever somebody comes back to look at this screen, from another one or from
 * outside the application: news for `useAsyncData` about what the phone may have changed meanwhile.
 */
export function useFocusCount(): number {
  const [focusCount, endVisit] = useReducer((count: number) => count + 1, 0);
  const isSeen = useIsFocused();
  // Tabs are made before anybody looks at them, perhaps on an earlier day.
  const [wasSeen, setSeen] = useState(isSeen);
  if (isSeen && !wasSeen) {
    setSeen(true);
    endVisit();
  }
  useEffect(() => {
    if (!isSeen) return;
    const stopListening = appState.subscribe((state) => {
      if (state === 'active') endVisit();
    });
    return () => {
      stopListening();
      endVisit();
    };
  }, [isSeen]);
  return focusCount;
}

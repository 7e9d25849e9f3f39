import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { backButton } from '.';

/** Replaces what the phone's back button does on this screen, while `isActive`. */
export function useBackButton(isActive: boolean, onBack: () => void) {
  const isFocused = useIsFocused();
  const handlePress = useEffectEvent(onBack);
  useEffect(() => {
    if (!isFocused || !isActive) return;
    return backButton.subscribe(() => {
      handlePress();
      return true;
    });
  }, [isFocused, isActive]);
}

import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { backButton } from '.';

/** As long as it is on, the phone's back button does this on the screen in front. */
export function useBackButton(isOn: boolean, back: () => void) {
  const isSeen = useIsFocused();
  const goBack = useEffectEvent(back);
  useEffect(() => {
    if (!isSeen || !isOn) return;
    return backButton.subscribe(() => {
      goBack();
      return true;
    });
  }, [isSeen, isOn]);
}

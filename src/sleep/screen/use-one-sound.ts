import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { createOneSound, type Heard, SILENCE } from './one-sound';

export type OneSound = Heard & ReturnType<typeof createOneSound>;

/** What can be listened to on a screen, one thing at a time, while somebody looks at it. */
export function useOneSound(): OneSound {
  const [heard, setHeard] = useState(SILENCE);
  const [sound] = useState(() => createOneSound(setHeard));
  const isSeen = useIsFocused();
  useEffect(() => {
    if (!isSeen) return undefined;
    return () => void sound.stop();
  }, [isSeen, sound]);
  return { ...heard, ...sound };
}

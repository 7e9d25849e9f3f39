import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { createOneSound, SILENCE, type SoundState } from './one-sound';

export type OneSound = SoundState & ReturnType<typeof createOneSound>;

/** What can be listened to on a screen, one thing at a time, while somebody looks at it. */
export function useOneSound(): OneSound {
  const [state, setState] = useState(SILENCE);
  const [sound] = useState(() => createOneSound(setState));
  const isSeen = useIsFocused();
  useEffect(() => {
    if (!isSeen) return undefined;
    return () => void sound.stop();
  }, [isSeen, sound]);
  return { ...state, ...sound };
}

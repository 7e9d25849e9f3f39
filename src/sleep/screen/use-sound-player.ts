import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { createSoundPlayer, SILENCE, type SoundState } from './sound-player';

export type SoundPlayer = SoundState & ReturnType<typeof createSoundPlayer>;

/** What can be listened to on a screen, one thing at a time, while somebody looks at it. */
export function useSoundPlayer(): SoundPlayer {
  const [state, setState] = useState(SILENCE);
  const [sound] = useState(() => createSoundPlayer(setState));
  const isSeen = useIsFocused();
  useEffect(() => {
    if (!isSeen) return undefined;
    return () => void sound.stop();
  }, [isSeen, sound]);
  return { ...state, ...sound };
}

import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { createSoundPlayer, SILENCE, type SoundState } from './sound-player';

export type SoundPlayer = SoundState & ReturnType<typeof createSoundPlayer>;

/** The sound player of a screen. It stops when the screen loses focus. */
export function useSoundPlayer(): SoundPlayer {
  const [state, setState] = useState(SILENCE);
  const [sound] = useState(() => createSoundPlayer(setState));
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    return () => void sound.stop();
  }, [isFocused, sound]);
  return { ...state, ...sound };
}

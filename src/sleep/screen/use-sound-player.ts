import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { useInFront } from '@/platform/app-state/use-in-front';
import { keepAwake } from '@/platform/keep-awake';
import { createSoundPlayer, SILENCE, type SoundState } from './sound-player';

export type SoundPlayer = SoundState & ReturnType<typeof createSoundPlayer>;

/**
 * The sound player of a screen. It stops when the screen loses focus, and when the application is left,
 * since nothing outside could stop it. Meanwhile the phone stays on: locking it counts as leaving.
 */
export function useSoundPlayer(): SoundPlayer {
  const [state, setState] = useState(SILENCE);
  const [sound] = useState(() => createSoundPlayer(setState));
  const isFocused = useIsFocused();
  const isInFront = useInFront();
  useEffect(() => {
    if (!isFocused || !isInFront) return undefined;
    return () => void sound.stop();
  }, [isFocused, isInFront, sound]);
  const isPlaying = state.playing !== null;
  useEffect(() => (isPlaying ? keepAwake.hold('ovra-night-sound') : undefined), [isPlaying]);
  return { ...state, ...sound };
}

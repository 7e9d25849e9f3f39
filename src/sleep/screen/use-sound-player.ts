import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { appState } from '@/platform/app-state';
import { keepAwake } from '@/platform/keep-awake';
import { createSoundPlayer, SILENCE, type SoundState } from './sound-player';

export type SoundPlayer = SoundState & ReturnType<typeof createSoundPlayer>;

/**
 * The sound player of a screen. Nothing outside the application could stop it, so it stops when the
 * application is left, and keeps the screen on meanwhile.
 */
export function useSoundPlayer(): SoundPlayer {
  const [state, setState] = useState(SILENCE);
  const [sound] = useState(() => createSoundPlayer(setState));
  const isFocused = useIsFocused();
  const isPlaying = state.playing !== null;
  useEffect(() => {
    if (!isFocused) return undefined;
    return () => void sound.stop();
  }, [isFocused, sound]);
  useEffect(() => {
    if (!isPlaying) return undefined;
    const letScreenSleep = keepAwake.hold('ovra-night-sound');
    const stopWatching = appState.subscribe((state) => state === 'background' && void sound.stop());
    return () => {
      letScreenSleep();
      stopWatching();
    };
  }, [isPlaying, sound]);
  return { ...state, ...sound };
}

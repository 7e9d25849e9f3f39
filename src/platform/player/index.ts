import { File } from 'expo-file-system';
import type { PlayerFacility } from './types';

/** The phone takes no mode that leaves one of them out. */
const ONLY_PLAYS = {
  allowsRecording: false,
  allowsBackgroundRecording: false,
  shouldRouteThroughEarpiece: false,
};

const CUE = {
  ...ONLY_PLAYS,
  playsInSilentMode: false,
  shouldPlayInBackground: false,
  interruptionMode: 'mixWithOthers',
} as const;

/** An alarm rings on when the screen is locked, and in a phone that is silent. */
const SOUND = {
  ...ONLY_PLAYS,
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  interruptionMode: 'doNotMix',
} as const;

const load = () => import('expo-audio');

export const player: PlayerFacility = {
  isAvailable: () =>
    load().then(
      () => true,
      () => false,
    ),
  async open(source, { loop = false, volume = 1, isCue = false } = {}) {
    // The phone's own player would only stay silent.
    if (String(source).startsWith('file:') && !new File(String(source)).exists) {
      throw new Error(`There is no file ${source}`);
    }
    const { createAudioPlayer } = await load();
    const sound = createAudioPlayer(source);
    sound.loop = loop;
    sound.volume = volume;
    let isWanted = false;
    const pause = () => {
      isWanted = false;
      sound.pause();
    };
    return {
      async play() {
        isWanted = true;
        const { setAudioModeAsync } = await load();
        await setAudioModeAsync(isCue ? CUE : SOUND);
        if (isWanted) sound.play();
      },
      pause,
      seekTo: (seconds) => sound.seekTo(seconds),
      setVolume(next) {
        sound.volume = next;
      },
      onEnd(listener) {
        const subscription = sound.addListener('playbackStatusUpdate', ({ didJustFinish }) => {
          if (didJustFinish) listener();
        });
        return () => subscription.remove();
      },
      release() {
        pause();
        sound.release();
      },
    };
  },
};

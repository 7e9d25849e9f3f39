/*
 * Plays sounds through expo-audio, which is imported only when needed. `open` checks the file and
 * creates a player; each `play` first sets the audio mode for a cue or a full sound, then starts.
 * The mode applies to the whole application, not to one player, so it is set again every time.
 */
import { File } from 'expo-file-system';
import type { PlayerFacility } from './types';

/** `setAudioModeAsync` rejects a mode without these. */
const PLAYBACK_ONLY = {
  allowsRecording: false,
  allowsBackgroundRecording: false,
  shouldRouteThroughEarpiece: false,
};

const CUE = {
  ...PLAYBACK_ONLY,
  playsInSilentMode: false,
  shouldPlayInBackground: false,
  interruptionMode: 'mixWithOthers',
} as const;

/** Alarms play with the screen locked, and in silent mode. */
const SOUND = {
  ...PLAYBACK_ONLY,
  playsInSilentMode: true,
  shouldPlayInBackground: true,
  interruptionMode: 'doNotMix',
} as const;

/**
 * A dynamic import rejects if the library can't load, which `isAvailable` turns into false.
 */
const load = () => import('expo-audio');

export const player: PlayerFacility = {
  isAvailable: () =>
    load().then(
      () => true,
      () => false,
    ),
  async open(source, { loop = false, volume = 1, isCue = false } = {}) {
    // With a missing file, the native player reports no error and plays nothing.
    if (String(source).startsWith('file:') && !new File(String(source)).exists) {
      throw new Error(`There is no file ${source}`);
    }
    const { createAudioPlayer } = await load();
    const sound = createAudioPlayer(source);
    sound.loop = loop;
    sound.volume = volume;
    // What the caller wanted last. `play` waits for the audio mode, and a `pause` in the meantime
    // must keep the sound from starting.
    let shouldPlay = false;
    const pause = () => {
      shouldPlay = false;
      sound.pause();
    };
    return {
      async play() {
        shouldPlay = true;
        const { setAudioModeAsync } = await load();
        await setAudioModeAsync(isCue ? CUE : SOUND);
        if (shouldPlay) sound.play();
      },
      pause,
      seekTo: (seconds) => sound.seekTo(seconds),
      setVolume(next) {
        sound.volume = next;
      },
      onEnd(listener) {
        const subscription = sound.addListener('playbackStatusUpdate', (status) => {
          // An error counts as the end too, so that a listener isn't left waiting.
          if (status.didJustFinish || status.error) listener();
        });
        return () => subscription.remove();
      },
      release() {
        // Pausing first also clears `shouldPlay`, so a pending `play` doesn't touch the released
        // player.
        pause();
        sound.release();
      },
    };
  },
};

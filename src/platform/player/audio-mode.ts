import type { AudioMode } from 'expo-audio';

/** One for all sound of the application; the phone forgets what it is not told again. */
let mode: AudioMode = {
  playsInSilentMode: true,
  shouldPlayInBackground: false,
  interruptionMode: 'doNotMix',
  allowsRecording: false,
  allowsBackgroundRecording: false,
  shouldRouteThroughEarpiece: false,
};

/** Changes one part: a sound that is played must not end a recording that goes on meanwhile. */
export async function changeAudioMode(change: Partial<AudioMode>): Promise<void> {
  mode = { ...mode, ...change };
  const { setAudioModeAsync } = await import('expo-audio');
  await setAudioModeAsync(mode);
}

// biome-ignore lint/correctness/useReactNativePlatformComponents: Android is the only phone.
import { PermissionsAndroid, Platform } from 'react-native';
import type { RuntimePermissions } from './types';

const ACTIVITY = 'android.permission.ACTIVITY_RECOGNITION';
const ANDROID_10 = 29;

/** The activity permission exists since Android 10. */
const isActivityAlwaysGranted = Number(Platform.Version) < ANDROID_10;

// Android reveals only in response to a request that it won't show the dialog again. These libraries
// remember it for the permission that they request, also after a restart.
const loadCamera = async () => (await import('expo-camera')).Camera;
const loadAudio = () => import('expo-audio');

export const runtimePermissions: RuntimePermissions = {
  async read(permission) {
    if (permission === 'camera') return (await loadCamera()).getCameraPermissionsAsync();
    if (permission === 'microphone') return (await loadAudio()).getRecordingPermissionsAsync();
    const granted = isActivityAlwaysGranted || (await PermissionsAndroid.check(ACTIVITY));
    return { granted, canAskAgain: true };
  },
  async request(permission) {
    if (permission === 'camera') return (await loadCamera()).requestCameraPermissionsAsync();
    if (permission === 'microphone') return (await loadAudio()).requestRecordingPermissionsAsync();
    if (isActivityAlwaysGranted) return { granted: true, canAskAgain: true };
    const answer = await PermissionsAndroid.request(ACTIVITY);
    return { granted: answer === 'granted', canAskAgain: answer !== 'never_ask_again' };
  },
};

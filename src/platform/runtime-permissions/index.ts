// biome-ignore lint/correctness/useReactNativePlatformComponents: Android is the only phone.
import { PermissionsAndroid, Platform } from 'react-native';
import type { RuntimePermissions } from './types';

const ACTIVITY = 'android.permission.ACTIVITY_RECOGNITION';
const ANDROID_10 = 29;

/** The activity permission exists since Android 10. */
const isActivityAlwaysGranted = Number(Platform.Version) < ANDROID_10;

/**
 * Android reveals only in response to a request that it won't show the dialog again. This library
 * remembers it for the permissions that it requests itself, also after a restart.
 */
const loadCamera = async () => (await import('expo-camera')).Camera;

export const runtimePermissions: RuntimePermissions = {
  async read(permission) {
    if (permission === 'activity') {
      const granted = isActivityAlwaysGranted || (await PermissionsAndroid.check(ACTIVITY));
      return { granted, canAskAgain: true };
    }
    const camera = await loadCamera();
    return permission === 'camera'
      ? camera.getCameraPermissionsAsync()
      : camera.getMicrophonePermissionsAsync();
  },
  async request(permission) {
    if (permission === 'activity') {
      if (isActivityAlwaysGranted) return { granted: true, canAskAgain: true };
      const answer = await PermissionsAndroid.request(ACTIVITY);
      return { granted: answer === 'granted', canAskAgain: answer !== 'never_ask_again' };
    }
    const camera = await loadCamera();
    return permission === 'camera'
      ? camera.requestCameraPermissionsAsync()
      : camera.requestMicrophonePermissionsAsync();
  },
};

// biome-ignore lint/correctness/useReactNativePlatformComponents: Android is the only phone.
import { PermissionsAndroid, Platform } from 'react-native';
import type { RuntimePermission, RuntimePermissions } from './types';

const ANDROID_10 = 29;

const names = {
  activity: 'android.permission.ACTIVITY_RECOGNITION',
  camera: 'android.permission.CAMERA',
  microphone: 'android.permission.RECORD_AUDIO',
} as const;

const granted = { granted: true, canAskAgain: true };

/** Android reveals only in response to a request that it won't show the dialog again. */
const blocked = new Set<RuntimePermission>();

/** The permission "activity" exists since Android 10. */
const isAlwaysGranted = (permission: RuntimePermission) =>
  permission === 'activity' && Number(Platform.Version) < ANDROID_10;

export const runtimePermissions: RuntimePermissions = {
  async read(permission) {
    if (isAlwaysGranted(permission)) return granted;
    if (await PermissionsAndroid.check(names[permission])) return granted;
    return { granted: false, canAskAgain: !blocked.has(permission) };
  },
  async request(permission) {
    if (isAlwaysGranted(permission)) return granted;
    const answer = await PermissionsAndroid.request(names[permission]);
    if (answer === 'never_ask_again') blocked.add(permission);
    else blocked.delete(permission);
    return { granted: answer === 'granted', canAskAgain: !blocked.has(permission) };
  },
};

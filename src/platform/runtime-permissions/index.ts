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

/** Android tells only when it is asked, so this is forgotten when the application closes. */
const refused = new Set<RuntimePermission>();

/** Older phones have no such permission to ask for. */
const isGivenToAll = (permission: RuntimePermission) =>
  permission === 'activity' && Number(Platform.Version) < ANDROID_10;

export const runtimePermissions: RuntimePermissions = {
  async read(permission) {
    if (isGivenToAll(permission)) return granted;
    if (await PermissionsAndroid.check(names[permission])) return granted;
    return { granted: false, canAskAgain: !refused.has(permission) };
  },
  async request(permission) {
    if (isGivenToAll(permission)) return granted;
    const answer = await PermissionsAndroid.request(names[permission]);
    if (answer === 'never_ask_again') refused.add(permission);
    else refused.delete(permission);
    return { granted: answer === 'granted', canAskAgain: !refused.has(permission) };
  },
};

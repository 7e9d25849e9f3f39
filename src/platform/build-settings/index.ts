import Constants from 'expo-constants';
import { Platform } from 'react-native';
import { API_PATH, ENERGY_METHOD_URL, pagesUnder, WEB_ORIGIN } from './addresses';
import { readExtra } from './extra';
import type { BuildSettings } from './types';

const extra = () => readExtra(Constants.expoConfig?.extra);
const webOrigin = extra().webOrigin ?? WEB_ORIGIN;

export const buildSettings: BuildSettings = {
  getApiBaseUrl: () => extra().apiBaseUrl ?? `${webOrigin}${API_PATH}`,
  apiUrl: () => extra().apiUrl,
  adminEmail: () => extra().adminEmail,
  distributionChannel: () => extra().distributionChannel,
  applicationVersion: () => Constants.expoConfig?.version ?? null,
  androidApiLevel: () => (Platform.OS === 'android' ? Platform.Version : null),
  GROUP_INVITE_ORIGIN: webOrigin,
  ENERGY_METHOD_URL,
  ...pagesUnder(webOrigin),
};

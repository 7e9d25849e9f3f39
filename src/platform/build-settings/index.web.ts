import Constants from 'expo-constants';
import { API_PATH, ENERGY_METHOD_URL, pagesUnder, WEB_ORIGIN } from './addresses';
import { readExtra } from './extra';
import type { BuildSettings } from './types';

/** The local server has the page's own origin. Tests may run without a page. */
const origin = () => globalThis.location?.origin ?? WEB_ORIGIN;

export const buildSettings: BuildSettings = {
  getApiBaseUrl: () => `${origin()}${API_PATH}`,
  apiUrl: () => null,
  adminEmail: () => readExtra(Constants.expoConfig?.extra).adminEmail,
  distributionChannel: () => 'web',
  applicationVersion: () => Constants.expoConfig?.version ?? null,
  androidApiLevel: () => null,
  // Not the page's origin: invite links are opened on phones, and must be https.
  GROUP_INVITE_ORIGIN: WEB_ORIGIN,
  ENERGY_METHOD_URL,
  ...pagesUnder(origin()),
};

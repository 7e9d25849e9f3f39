import Constants from 'expo-constants';
import { API_PATH, ENERGY_METHOD_URL, pagesUnder, WEB_ORIGIN } from './addresses';
import { readExtra } from './extra';
import type { BuildSettings } from './types';

/** The local server answers at the page's own address. Tests may run without a page. */
const origin = () => globalThis.location?.origin ?? WEB_ORIGIN;

export const buildSettings: BuildSettings = {
  getApiBaseUrl: () => `${origin()}${API_PATH}`,
  apiUrl: () => null,
  adminEmail: () => readExtra(Constants.expoConfig?.extra).adminEmail,
  distributionChannel: () => 'web',
  applicationVersion: () => Constants.expoConfig?.version ?? null,
  androidApiLevel: () => null,
  runsInWebPage: true,
  // Not the page's: an invite is only read from an https address, and is sent to someone's phone.
  GROUP_INVITE_ORIGIN: WEB_ORIGIN,
  ENERGY_METHOD_URL,
  ...pagesUnder(origin()),
};

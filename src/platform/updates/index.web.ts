import { buildSettings } from '../build-settings';
import type { AppUpdateAdapter } from './types';

/** A web page has no updates to install: reloading it is enough. */
export const createAppUpdateAdapter = (): AppUpdateAdapter => ({
  installation: async () => ({
    platform: 'web',
    distributionChannel: buildSettings.distributionChannel(),
    nativeVersion: null,
    nativeBuild: null,
    contentVersion: null,
    updateId: null,
    runtimeVersion: null,
    supported: false,
    downloaded: null,
  }),
  check: async () => null,
  download: async () => null,
  reload: async () => location.reload(),
});

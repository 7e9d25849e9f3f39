import { buildSettings } from '@/platform/build-settings';
import { type CallOptions, request } from './request';
import { appUpdateStatus } from './update-schemas';

export function getAppUpdateStatus(options?: CallOptions) {
  const schema = appUpdateStatus(buildSettings.APK_DOWNLOAD_URL);
  return request('/app-updates', { ...options, schema, auth: false });
}

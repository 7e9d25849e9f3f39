import type { DevicePermissionKind } from './device-permissions';

/** The address of the permissions screen, opened at this permission. */
export const permissionPage = (kind: DevicePermissionKind) =>
  `/settings/permissions?focus=${kind}` as const;

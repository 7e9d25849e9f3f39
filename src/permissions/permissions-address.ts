import type { DevicePermissionKind } from './device-permissions';

/** The page of all permissions, opened where this one is given. */
export const permissionsFor = (kind: DevicePermissionKind | 'steps') =>
  `/settings/permissions?focus=${kind}` as const;

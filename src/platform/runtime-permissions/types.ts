/** "activity" allows counting steps. */
type RuntimePermission = 'activity' | 'camera' | 'microphone';

type RuntimePermissionAnswer = {
  granted: boolean;
  /** False once Android denies without a dialog. Then only the phone's settings can grant it. */
  canAskAgain: boolean;
};

export type RuntimePermissions = {
  read(permission: RuntimePermission): Promise<RuntimePermissionAnswer>;
  /** Shows the system's dialog, unless the permission is granted or blocked. */
  request(permission: RuntimePermission): Promise<RuntimePermissionAnswer>;
};

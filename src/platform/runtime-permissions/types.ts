/** "activity" is the recognition of movement, which counting steps takes. */
export type RuntimePermission = 'activity' | 'camera' | 'microphone';

export type RuntimePermissionAnswer = {
  granted: boolean;
  /** False once the phone would refuse without asking; only its settings can change that. */
  canAskAgain: boolean;
};

export type RuntimePermissions = {
  read(permission: RuntimePermission): Promise<RuntimePermissionAnswer>;
  /** Asks the person, unless the phone has an answer already. */
  request(permission: RuntimePermission): Promise<RuntimePermissionAnswer>;
};

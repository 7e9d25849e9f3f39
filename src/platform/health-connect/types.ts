/** Reading steps, and reading them without a screen too. */
export type HealthPermission = 'Steps' | 'BackgroundAccessPermission';

/** Steps that several applications recorded at the same time are counted once. */
type CountedSteps = {
  count: number;
  /** Package names of the applications that recorded them. */
  origins: string[];
};

/** The phone's shared health record. Every operation may reject. */
export type HealthConnectClient = {
  /** False while the phone lacks Health Connect, or has one that is too old. */
  isInstalled(): Promise<boolean>;
  grantedPermissions(): Promise<HealthPermission[]>;
  /** Asks for reading steps; resolves with everything that is granted afterwards. */
  requestPermissions(): Promise<HealthPermission[]>;
  countSteps(period: { start: Date; end: Date }): Promise<CountedSteps>;
  /** Gives all permissions back. */
  revokePermissions(): Promise<void>;
};

export type HealthConnect = {
  /** Null when this build lacks it. */
  load(): Promise<HealthConnectClient | null>;
};

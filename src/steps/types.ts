import type { DateKey } from '@/store/days';

export type HealthMetric =
  'steps' | 'activeMinutes' | 'distanceMeters' | 'activeEnergyKcal' | 'sleepMinutes';

export type SourceKind = 'app' | 'phone' | 'manual' | 'watch' | 'band';

export type HealthSource = {
  sourceId: string;
  kind: SourceKind;
  displayName: string;
  version: string | null;
};

/**
 * One reading of one metric. Owner, metric, source id and record id together identify it; of two
 * readings of one record the higher revision wins.
 */
export type HealthSample = {
  id: string;
  ownerId: string;
  metric: HealthMetric;
  sourceRecordId: string;
  source: HealthSource;
  startAt: string;
  endAt: string;
  value: number;
  unit: string;
  receivedAt: string;
  revision: number;
  deletedAtSource?: boolean;
};

export type PermissionWord = 'granted' | 'denied' | 'not-requested' | 'not-applicable';

export type HealthStatus = {
  adapterId: string;
  isLiveConnection: boolean;
  availability:
    | 'available'
    | 'provider-not-installed'
    | 'needs-permission'
    | 'platform-unsupported'
    | 'foreground-only'
    | 'demo';
  permissions: PermissionWord;
  grantedMetrics: HealthMetric[];
  lastSyncAt: string | null;
  /** Dictionary key of the text that explains the state. */
  noteKey: `health.status.${string}`;
};

export type ReadRange = {
  ownerId: string;
  metric: HealthMetric;
  from: DateKey;
  to: DateKey;
  timeZone: string;
};

export type StepsWindow = { ownerId: string; timeZone: string; start: Date; end: Date };

export type LiveSteps = { ownerId: string; timeZone: string; onUpdate: () => void };

/** Reads health samples from one source, such as Health Connect or the phone's own recorder. */
export type HealthAdapter = {
  readonly id: string;
  getStatus(): Promise<HealthStatus>;
  requestPermissions(metrics: readonly HealthMetric[]): Promise<PermissionWord>;
  readRange(range: ReadRange): Promise<HealthSample[]>;
  readStepsWindow(window: StepsWindow): Promise<number | null>;
  revoke(): Promise<void>;
  /** Defined if reading in the background needs a separate permission. */
  mayReadInBackground?(): Promise<boolean>;
  /**
   * Calls `onUpdate` on new steps while the application is in the foreground. Resolves with a
   * function that stops it, or with null if the source cannot count now.
   */
  startLive?(live: LiveSteps): Promise<(() => void) | null>;
  requestSensorPermission?(): Promise<
    'granted' | 'denied' | 'not-applicable' | 'prompt' | 'unsupported'
  >;
  /** Whether counting has to be started by a tap. */
  needsUserGesture?(): boolean;
  hasSignal?(): boolean;
  readonly isForegroundOnly?: boolean;
  readonly isWalkMode?: boolean;
  /** Keeps the screen on, for sources that count only while it is. Returns the new state. */
  setWalkMode?(on: boolean): boolean;
};

/** State of live counting, shown by several screens. */
export type StepSourceState = {
  supported: boolean;
  running: boolean;
  needsGesture: boolean;
  hasSignal: boolean;
  foregroundOnly: boolean;
  walkMode: boolean;
  background: boolean;
};

export const IDLE_STEP_SOURCE: StepSourceState = {
  supported: false,
  running: false,
  needsGesture: false,
  hasSignal: false,
  foregroundOnly: false,
  walkMode: false,
  background: false,
};

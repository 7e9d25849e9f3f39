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
    | 'demo';
  permissions: PermissionWord;
  lastSyncAt: string | null;
  /** Key of the text that explains the state. */
  noteKey: `health.status.${string}`;
};

export type ReadRange = {
  ownerId: string;
  from: DateKey;
  to: DateKey;
  timeZone: string;
  /** Nothing from before: those hours were lived by the clock of another place. */
  since?: Date;
};

export type StepsWindow = { ownerId: string; timeZone: string; start: Date; end: Date };

export type LiveSteps = { ownerId: string; timeZone: string; onUpdate: () => void };

/** Every source of steps. */
export type HealthAdapter = {
  readonly id: string;
  getStatus(): Promise<HealthStatus>;
  requestPermissions(): Promise<PermissionWord>;
  readRange(range: ReadRange): Promise<HealthSample[]>;
  readStepsWindow(window: StepsWindow): Promise<number | null>;
  revoke(): Promise<void>;
  /** Where it takes a permission of its own. */
  mayReadInBackground?(): Promise<boolean>;
  /** Where it counts while somebody looks on; null when it does not count now. */
  startLive?(live: LiveSteps): Promise<(() => void) | null>;
};

/** How live counting is doing, which several screens show. */
export type StepCounting = { supported: boolean; running: boolean };

export const NOT_COUNTING: StepCounting = { supported: false, running: false };

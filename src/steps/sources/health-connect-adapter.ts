/*
 * Presents Health Connect as a source of health samples. The adapter finds the client, checks the
 * installation and the permission for a metric, and then reads; steps come as totals for each day,
 * other metrics as pages of single records. It keeps two things in memory between calls: the time
 * of the last successful read and the outcome of the last request for permissions. The status
 * combines these with what the client reports at that moment.
 */
import { he } from '@/i18n/he';
import { healthConnect } from '@/platform/health-connect';
import type {
  HealthConnectClient,
  HealthPeriod,
  HealthRecord,
  HealthRecordType,
} from '@/platform/health-connect/types';
import { logFailure } from '@/platform/log-failure';
import { endOfZonedDay, startOfZonedDay } from '@/store/days';
import { HEALTH_CONNECT_SOURCE_ID } from '@/store/step-source-choice';
import { stepCount, validStepsWindow } from '../steps-window';
import type {
  HealthAdapter,
  HealthMetric,
  HealthSample,
  HealthSource,
  HealthStatus,
  PermissionWord,
  ReadRange,
  StepsWindow,
} from '../types';

/**
 * Stops a client that keeps naming further pages. Records after the last allowed page are left
 * out.
 */
const MAX_PAGES = 20;

/**
 * The satisfies clause makes a new metric fail to compile until it has a record type here.
 */
const RECORD_TYPES = {
  steps: 'Steps',
  activeMinutes: 'ExerciseSession',
  distanceMeters: 'Distance',
  activeEnergyKcal: 'ActiveCaloriesBurned',
  sleepMinutes: 'SleepSession',
} as const satisfies Record<HealthMetric, HealthRecordType>;
const METRICS = Object.keys(RECORD_TYPES) as HealthMetric[];

/**
 * Names for samples with a single origin. A package that isn't listed is shown under its own name.
 */
const ORIGIN_NAMES: Record<string, string> = {
  'com.google.android.apps.fitness': 'Google Fit',
  'com.sec.android.app.shealth': 'Samsung Health',
  'com.fitbit.FitbitMobile': 'Fitbit',
  'com.xiaomi.wearable': 'Mi Fitness',
  'com.huawei.health': 'Huawei Health',
  'com.garmin.android.apps.connectmobile': 'Garmin Connect',
  'com.google.android.gms': 'שירותי Google',
};

/** Newer phones write their own step count into Health Connect, under these package names. */
const isPhone = (origin: string) =>
  origin === 'android' || origin.startsWith('com.android.healthconnect.phone');

/**
 * The phone's recorder names are merged before duplicates are removed, so "android" together with
 * a com.android.healthconnect.phone package gives one name. Different names are joined with a plus
 * sign, and an empty list falls back to the id of Health Connect.
 */
function sourceOf(origins: readonly string[]): Pick<HealthSource, 'kind' | 'displayName'> {
  const nameOf = (origin: string) => (isPhone(origin) ? he.health.androidRecorderSource : origin);
  const names = [...new Set(origins.map(nameOf))];
  const [only = HEALTH_CONNECT_SOURCE_ID] = names;
  const displayName = names.length > 1 ? names.join(' + ') : (ORIGIN_NAMES[only] ?? only);
  return { kind: 'app', displayName };
}

/**
 * The three cases share one availability; only the note tells them apart.
 */
const unavailable = (note: 'moduleMissing' | 'providerMissing' | 'error'): HealthStatus => ({
  adapterId: 'health-connect',
  isLiveConnection: false,
  availability: 'provider-not-installed',
  permissions: 'not-applicable',
  grantedMetrics: [],
  lastSyncAt: null,
  noteKey: `health.status.${note}`,
});

/** Reads Health Connect, where watches, phones and other applications store their data. */
export class HealthConnectAdapter implements HealthAdapter {
  readonly id = 'health-connect';
  private lastSyncAt: string | null = null;
  /**
   * Used by getStatus only while no metric is granted. The client's list can't tell a refusal from
   * a request that was never made.
   */
  private permissions: PermissionWord = 'not-requested';

  /**
   * A failure to load is logged and then treated like a build without the client.
   */
  private loadModule(): Promise<HealthConnectClient | null> {
    return healthConnect.load().catch((reason) => {
      logFailure('loading Health Connect')(reason);
      return null;
    });
  }

  /** Null without Health Connect: every other call to the client would fail. */
  private async loadInstalled(): Promise<HealthConnectClient | null> {
    const client = await this.loadModule();
    return client && (await client.isInstalled()) ? client : null;
  }

  async getStatus(): Promise<HealthStatus> {
    const client = await this.loadModule();
    if (!client) return unavailable('moduleMissing');
    try {
      if (!(await client.isInstalled())) return unavailable('providerMissing');
      const grantedMetrics = await this.grantedMetrics(client);
      // One readable metric is enough for a live connection; grantedMetrics tells which ones.
      const isLiveConnection = grantedMetrics.length > 0;
      return {
        adapterId: this.id,
        isLiveConnection,
        availability: 'available',
        permissions: isLiveConnection ? 'granted' : this.permissions,
        grantedMetrics,
        lastSyncAt: this.lastSyncAt,
        noteKey: isLiveConnection ? 'health.status.connected' : 'health.status.needsPermission',
      };
    } catch (reason) {
      logFailure('reading the state of Health Connect')(reason);
      return unavailable('error');
    }
  }

  private async grantedMetrics(client: HealthConnectClient): Promise<HealthMetric[]> {
    const granted = await client.grantedPermissions();
    // Goes through the metrics and not the permissions, so a permission without a metric, such as
    // background access, is ignored.
    return METRICS.filter((metric) => granted.includes(RECORD_TYPES[metric]));
  }

  async requestPermissions(metrics: readonly HealthMetric[]): Promise<PermissionWord> {
    const client = await this.loadModule();
    if (!client) return 'not-applicable';
    const granted = await client.requestPermissions(metrics.map((metric) => RECORD_TYPES[metric]));
    // One returned permission is enough for "granted", even when several were requested.
    this.permissions = granted.length > 0 ? 'granted' : 'denied';
    return this.permissions;
  }

  async readRange(range: ReadRange): Promise<HealthSample[]> {
    const client = await this.loadInstalled();
    // A missing permission gives no samples. A failure to read the permissions is thrown.
    if (!client || !(await this.grantedMetrics(client)).includes(range.metric)) return [];
    const receivedAt = new Date().toISOString();
    const samples =
      range.metric === 'steps'
        ? await readStepsByDay(client, range, receivedAt)
        : await readSamples(client, range, receivedAt);
    // Set only after the read has succeeded; if it throws, the time of the previous sync remains.
    this.lastSyncAt = receivedAt;
    return samples;
  }

  /**
   * Null means that there is no answer, which differs from 0 steps. The window is checked first,
   * so an invalid one never reaches the client.
   */
  async readStepsWindow({ start, end }: StepsWindow): Promise<number | null> {
    if (!validStepsWindow({ start, end })) return null;
    const client = await this.loadInstalled();
    if (!client || !(await this.grantedMetrics(client)).includes('steps')) return null;
    const steps = stepCount((await client.countSteps({ start, end })).count);
    if (steps !== null) this.lastSyncAt = new Date().toISOString();
    return steps;
  }

  /** Granted in Health Connect's own settings; the application never requests it. */
  async mayReadInBackground(): Promise<boolean> {
    // Without a client the list is empty and the answer is false.
    const granted = (await (await healthConnect.load())?.grantedPermissions()) ?? [];
    return granted.includes('Steps') && granted.includes('BackgroundAccessPermission');
  }

  async revoke(): Promise<void> {
    // If revoking fails, the error goes to the caller and the remembered state stays. Without
    // Health Connect there is nothing to revoke, but the state is still reset.
    await (await this.loadInstalled())?.revokePermissions();
    this.permissions = 'denied';
    this.lastSyncAt = null;
  }
}

/**
 * Counts whole days, including today: some phones write a single record for the whole day, and a
 * range that ends now would count only a part of it.
 */
async function readStepsByDay(
  client: HealthConnectClient,
  { ownerId, from, to, timeZone }: ReadRange,
  receivedAt: string,
): Promise<HealthSample[]> {
  // One call covers the whole range, from the start of the first day to the end of the last, as
  // the number of calls is limited.
  const days = await client.countStepsByDay({
    start: startOfZonedDay(from, timeZone),
    end: endOfZonedDay(to, timeZone),
  });
  // Days without steps give no sample. The id holds only the date, so a later read of the same day
  // has the same id and a revision that tells which total is newer.
  return days
    .filter(({ count }) => Number.isFinite(count) && count > 0)
    .map(({ date, count, origins }) => ({
      id: `hc-steps-${date}`,
      ownerId,
      metric: 'steps',
      sourceRecordId: date,
      source: { ...sourceOf(origins), sourceId: HEALTH_CONNECT_SOURCE_ID, version: null },
      startAt: startOfZonedDay(date, timeZone).toISOString(),
      endAt: endOfZonedDay(date, timeZone).toISOString(),
      value: Math.round(count),
      unit: 'count',
      receivedAt,
      // The total of a day only grows, so the larger one is newer.
      revision: Math.round(count) + 1,
    }));
}

/** Metrics other than steps; the value of a session is 0. Not used by a screen yet. */
async function readSamples(
  client: HealthConnectClient,
  range: ReadRange,
  receivedAt: string,
): Promise<HealthSample[]> {
  const type = RECORD_TYPES[range.metric];
  const period = {
    start: startOfZonedDay(range.from, range.timeZone),
    end: endOfZonedDay(range.to, range.timeZone),
  };
  const records: HealthRecord[] = [];
  let page: string | undefined;
  for (let pages = 0; pages < MAX_PAGES; pages += 1) {
    const { records: found, nextPage } = await client.readRecords(type, period, page);
    records.push(...found);
    // A page that names itself as the next one would be read again and again, so it ends the loop
    // just as a missing name does.
    if (!nextPage || nextPage === page) break;
    page = nextPage;
  }
  return records.map((record, index) => toSample(record, index, range, period, receivedAt));
}

function toSample(
  record: HealthRecord,
  index: number,
  { ownerId, metric }: ReadRange,
  period: HealthPeriod,
  receivedAt: string,
): HealthSample {
  // A record without an id gets one from its type and its place in the result, such as Distance-3
  // for the fourth record.
  const id = record.id ?? `${RECORD_TYPES[metric]}-${index}`;
  const origin = record.origin ?? 'unknown';
  return {
    id,
    ownerId,
    metric,
    sourceRecordId: id,
    source: {
      ...sourceOf([origin]),
      sourceId: origin,
      version: record.version === null ? null : String(record.version),
    },
    startAt: record.startAt ?? period.start.toISOString(),
    endAt: record.endAt ?? period.end.toISOString(),
    value: record.amount ?? 0,
    unit: 'unit',
    receivedAt,
    revision: record.version ?? 1,
  };
}

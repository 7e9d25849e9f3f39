import { he } from '@/i18n/he';
import { healthConnect } from '@/platform/health-connect';
import type { HealthConnectClient } from '@/platform/health-connect/types';
import { endOfZonedDay, rangeDays, startOfZonedDay } from '@/store/days';
import { HEALTH_CONNECT_SOURCE_ID } from '@/store/step-source-choice';
import { stepCount, validStepsWindow } from '../steps-window';
import type {
  HealthAdapter,
  HealthSample,
  HealthSource,
  HealthStatus,
  PermissionWord,
  ReadRange,
  StepsWindow,
} from '../types';

const ORIGIN_NAMES: Record<string, string> = {
  'com.google.android.apps.fitness': 'Google Fit',
  'com.sec.android.app.shealth': 'Samsung Health',
  'com.fitbit.FitbitMobile': 'Fitbit',
  'com.xiaomi.wearable': 'Mi Fitness',
  'com.huawei.health': 'Huawei Health',
  'com.garmin.android.apps.connectmobile': 'Garmin Connect',
  'com.google.android.gms': 'שירותי Google',
};

/** Newer phones write the steps that they count themselves into Health Connect as well. */
const isPhone = (origin: string) =>
  origin === 'android' || origin.startsWith('com.android.healthconnect.phone');

function sourceOf(origins: readonly string[]): Pick<HealthSource, 'kind' | 'displayName'> {
  const kind = origins.length > 0 && origins.every(isPhone) ? 'phone' : 'app';
  const nameOf = (origin: string) => (isPhone(origin) ? he.health.androidRecorderSource : origin);
  const names = [...new Set(origins.map(nameOf))];
  const [only = HEALTH_CONNECT_SOURCE_ID] = names;
  return { kind, displayName: names.length > 1 ? names.join(' + ') : (ORIGIN_NAMES[only] ?? only) };
}

const unavailable = (note: 'moduleMissing' | 'providerMissing' | 'error'): HealthStatus => ({
  adapterId: 'health-connect',
  isLiveConnection: false,
  availability: 'provider-not-installed',
  permissions: 'not-applicable',
  lastSyncAt: null,
  noteKey: `health.status.${note}`,
});

const mayReadSteps = async (client: HealthConnectClient) =>
  (await client.grantedPermissions()).includes('Steps');

/** Steps that watches, phones and other applications put into Android's shared health record. */
export class HealthConnectAdapter implements HealthAdapter {
  readonly id = 'health-connect';
  private lastSyncAt: string | null = null;
  private permissions: PermissionWord = 'not-requested';

  private loadModule(): Promise<HealthConnectClient | null> {
    return healthConnect.load().catch(() => null);
  }

  /** A phone without Health Connect answers nothing but that it lacks it. */
  private async loadInstalled(): Promise<HealthConnectClient | null> {
    const client = await this.loadModule();
    return client && (await client.isInstalled()) ? client : null;
  }

  async getStatus(): Promise<HealthStatus> {
    const client = await this.loadModule();
    if (!client) return unavailable('moduleMissing');
    try {
      if (!(await client.isInstalled())) return unavailable('providerMissing');
      const isLiveConnection = await mayReadSteps(client);
      return {
        adapterId: this.id,
        isLiveConnection,
        availability: 'available',
        permissions: isLiveConnection ? 'granted' : this.permissions,
        lastSyncAt: this.lastSyncAt,
        noteKey: isLiveConnection ? 'health.status.connected' : 'health.status.needsPermission',
      };
    } catch {
      return unavailable('error');
    }
  }

  async requestPermissions(): Promise<PermissionWord> {
    const client = await this.loadModule();
    if (!client) return 'not-applicable';
    const granted = await client.requestPermissions();
    this.permissions = granted.includes('Steps') ? 'granted' : 'denied';
    return this.permissions;
  }

  async readRange(range: ReadRange): Promise<HealthSample[]> {
    const client = await this.loadInstalled();
    // Not being connected is how everybody begins, and no failure. Not knowing it is one.
    if (!client || !(await mayReadSteps(client))) return [];
    const receivedAt = new Date().toISOString();
    const samples = await readStepsByDay(client, range, receivedAt);
    this.lastSyncAt = receivedAt;
    return samples;
  }

  async readStepsWindow({ start, end }: StepsWindow): Promise<number | null> {
    if (!validStepsWindow({ start, end })) return null;
    const client = await this.loadInstalled();
    if (!client || !(await mayReadSteps(client))) return null;
    const steps = stepCount((await client.countSteps({ start, end })).count);
    if (steps !== null) this.lastSyncAt = new Date().toISOString();
    return steps;
  }

  /** The person allows this in Health Connect itself; the application never asks for it. */
  async mayReadInBackground(): Promise<boolean> {
    const granted = (await (await healthConnect.load())?.grantedPermissions()) ?? [];
    return granted.includes('Steps') && granted.includes('BackgroundAccessPermission');
  }

  async revoke(): Promise<void> {
    await (await this.loadInstalled())?.revokePermissions();
    this.permissions = 'denied';
    this.lastSyncAt = null;
  }
}

/**
 * Whole days, today too: some phones write one record for the whole day, of which "until now" would
 * be a part only.
 */
async function readStepsByDay(
  client: HealthConnectClient,
  { ownerId, from, to, timeZone, since }: ReadRange,
  receivedAt: string,
): Promise<HealthSample[]> {
  const samples = await Promise.all(
    rangeDays(from, to).map(async (day): Promise<HealthSample[]> => {
      const midnight = startOfZonedDay(day, timeZone);
      const end = endOfZonedDay(day, timeZone);
      const isLanding = since !== undefined && since > midnight;
      const start = isLanding ? since : midnight;
      if (start >= end) return [];
      const { count, origins } = await client.countSteps({ start, end });
      if (!Number.isFinite(count) || count <= 0) return [];
      const value = Math.round(count);
      return [
        {
          id: `hc-steps-${day}`,
          ownerId,
          metric: 'steps',
          sourceRecordId: isLanding ? `${day} since ${start.toISOString()}` : day,
          source: { ...sourceOf(origins), sourceId: HEALTH_CONNECT_SOURCE_ID, version: null },
          startAt: start.toISOString(),
          endAt: end.toISOString(),
          value,
          unit: 'count',
          receivedAt,
          // A day only grows, so the larger total is the newer one.
          revision: value + 1,
        },
      ];
    }),
  );
  return samples.flat();
}

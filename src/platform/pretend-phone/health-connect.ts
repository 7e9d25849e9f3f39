import type { HealthConnect, HealthConnectClient, HealthPermission } from '../health-connect/types';
import { timeZoneOfPhone } from '../zone-clock';
import { dayAfter, localDay } from './calendar';
import { has } from './equipment';
import { permissions, readPermission, requestPermission } from './permissions';
import { stepsBetween, stepsOn } from './steps';

const FITNESS_APPLICATION = 'com.google.android.apps.fitness';

function granted(): HealthPermission[] {
  if (!has('health-connect')) throw new Error('Health Connect is not installed');
  if (readPermission('health-connect') !== 'granted') return [];
  const inBackground = readPermission('health-connect-in-background') === 'granted';
  return inBackground ? ['Steps', 'BackgroundAccessPermission'] : ['Steps'];
}

function requirePermission() {
  if (granted().length === 0) throw new Error('Health Connect does not allow reading');
}

const counted = (count: number) => ({ count, origins: count > 0 ? [FITNESS_APPLICATION] : [] });

/** Contains all of `steps`, as if recorded by a fitness application, and no other records. */
const client: HealthConnectClient = {
  isInstalled: async () => has('health-connect'),
  grantedPermissions: async () => granted(),
  async requestPermissions(types) {
    granted();
    if (types.includes('Steps')) requestPermission('health-connect');
    return granted();
  },
  async countSteps({ start, end }) {
    requirePermission();
    return { count: stepsBetween(start.getTime(), end.getTime()) || null };
  },
  async countStepsByDay({ start, end }) {
    requirePermission();
    const days = [];
    const last = localDay(end.getTime() - 1, timeZoneOfPhone());
    for (
      let date = localDay(start.getTime(), timeZoneOfPhone());
      date <= last;
      date = dayAfter(date)
    ) {
      days.push({ date, ...counted(stepsOn(date)) });
    }
    return days;
  },
  async readRecords() {
    requirePermission();
    return { records: [] };
  },
  async revokePermissions() {
    granted();
    permissions.set('health-connect', 'ask');
  },
};

export const healthConnectService: HealthConnect = {
  load: async () => (has('health-connect-module') ? client : null),
};

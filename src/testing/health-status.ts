import type { HealthStatus } from '@/steps/types';

/** The status of a connected Health Connect. */
export const CONNECTED_STATUS: HealthStatus = {
  adapterId: 'health-connect',
  isLiveConnection: true,
  availability: 'available',
  permissions: 'granted',
  grantedMetrics: ['steps'],
  lastSyncAt: null,
  noteKey: 'health.status.connected',
};

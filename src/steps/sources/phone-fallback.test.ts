import { expect, test } from 'vitest';
import type { HealthStatus } from '../types';
import { shouldUseAndroidPhoneFallback } from './phone-fallback';

test.each([
  {
    when: 'Health Connect is missing',
    ...{ note: 'providerMissing', chosen: undefined, eligible: true, switches: true },
  },
  {
    when: 'there is no account',
    ...{ note: 'moduleMissing', chosen: undefined, eligible: false, switches: false },
  },
  {
    when: 'the owner has chosen Health Connect',
    ...{ note: 'providerMissing', chosen: 'health-connect', eligible: true, switches: false },
  },
  {
    when: 'Health Connect only failed',
    ...{ note: 'error', chosen: undefined, eligible: true, switches: false },
  },
])("switches to the phone's recorder when $when: $switches", (row) => {
  const status: HealthStatus = {
    adapterId: 'health-connect',
    isLiveConnection: false,
    availability: 'provider-not-installed',
    permissions: 'not-applicable',
    grantedMetrics: [],
    lastSyncAt: null,
    noteKey: `health.status.${row.note}`,
  };
  expect(shouldUseAndroidPhoneFallback(row.chosen, status, row.eligible)).toBe(row.switches);
});

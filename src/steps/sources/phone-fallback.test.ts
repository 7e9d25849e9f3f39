import { expect, test } from 'vitest';
import type { HealthStatus } from '../types';
import { shouldUseAndroidPhoneFallback } from './phone-fallback';

test.each([
  { when: 'Health Connect is missing', chosen: undefined, note: 'providerMissing', answer: true },
  {
    when: 'there is no account to count for',
    chosen: undefined,
    note: 'moduleMissing',
    eligible: false,
  },
  { when: 'the owner chose it all the same', chosen: 'health-connect', note: 'providerMissing' },
  { when: 'reading only failed', chosen: undefined, note: 'error' },
] as const)('whether the phone counts by itself when $when', ({ chosen, note, ...given }) => {
  const status: HealthStatus = {
    adapterId: 'health-connect',
    isLiveConnection: false,
    availability: 'provider-not-installed',
    permissions: 'not-applicable',
    grantedMetrics: [],
    lastSyncAt: null,
    noteKey: `health.status.${note}`,
  };
  const eligible = !('eligible' in given);
  expect(shouldUseAndroidPhoneFallback(chosen, status, eligible)).toBe('answer' in given);
});

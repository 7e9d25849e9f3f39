import type { HealthStatus } from '../types';
import { isStepSource } from './step-sources';

const WITHOUT_HEALTH_CONNECT = ['health.status.providerMissing', 'health.status.moduleMissing'];

/**
 * Without Health Connect the phone's own count is better than none, unless the owner chose. Only
 * somebody with an account is eligible.
 */
export function shouldUseAndroidPhoneFallback(
  chosen: unknown,
  status: HealthStatus | null,
  eligible: boolean,
): boolean {
  const isMissing = WITHOUT_HEALTH_CONNECT.includes(status?.noteKey ?? '');
  return eligible && isMissing && !isStepSource(chosen);
}

import type { HealthStatus } from '../types';
import { isStepSource } from './step-sources';

const WITHOUT_HEALTH_CONNECT = ['health.status.providerMissing', 'health.status.moduleMissing'];

/** Without Health Connect the phone's own count is better than none, unless the owner chose. */
export function shouldUseAndroidPhoneFallback(
  chosen: unknown,
  status: HealthStatus | null,
): boolean {
  return !isStepSource(chosen) && WITHOUT_HEALTH_CONNECT.includes(status?.noteKey ?? '');
}

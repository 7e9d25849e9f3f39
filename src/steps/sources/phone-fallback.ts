import type { HealthStatus } from '../types';
import { isStepSource } from './step-sources';

const WITHOUT_HEALTH_CONNECT = ['health.status.providerMissing', 'health.status.moduleMissing'];

/**
 * Whether to switch to the phone's own recorder: if Health Connect is missing and the owner has not
 * chosen a source.
 */
export function shouldUseAndroidPhoneFallback(
  chosen: unknown,
  status: HealthStatus | null,
  eligible: boolean,
): boolean {
  const isMissing = WITHOUT_HEALTH_CONNECT.includes(status?.noteKey ?? '');
  return eligible && isMissing && !isStepSource(chosen);
}

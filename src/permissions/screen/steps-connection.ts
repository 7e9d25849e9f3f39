import type { HealthStatus } from '@/steps/types';
import type { AndroidStepSource } from '@/store/settings';
import type { ShownState } from './use-phone-permissions';

type Steps = {
  source: AndroidStepSource;
  status: HealthStatus | null;
  /** The permission that the phone's own counting needs. */
  activity: ShownState;
};

export function isSourceUnavailable(status: HealthStatus | null): boolean {
  return (
    status?.availability === 'provider-not-installed' ||
    status?.availability === 'platform-unsupported'
  );
}

export function stepsState({ source, status, activity }: Steps): ShownState {
  const ofHealthConnect = source === 'health-connect';
  if (isSourceUnavailable(status)) return 'unavailable';
  if (status?.isLiveConnection && (ofHealthConnect || activity === 'granted')) return 'granted';
  if (!status) return 'checking';
  return ofHealthConnect || activity !== 'unavailable' ? 'ask' : 'unavailable';
}

import type { StepSource } from '@/steps/sources/step-sources';
import type { HealthStatus } from '@/steps/types';
import type { ShownState } from './use-phone-permissions';

type Steps = {
  source: Pick<StepSource, 'countsItself'>;
  status: HealthStatus | null;
  /** State of the activity permission, which the phone's own recorder needs. */
  activity: ShownState;
};

export function isSourceUnavailable(status: HealthStatus | null): boolean {
  return (
    status?.availability === 'provider-not-installed' ||
    status?.availability === 'platform-unsupported'
  );
}

export function stepsState({ source, status, activity }: Steps): ShownState {
  if (isSourceUnavailable(status)) return 'unavailable';
  if (status?.isLiveConnection && (!source.countsItself || activity === 'granted'))
    return 'granted';
  if (!status || (source.countsItself && activity === 'checking')) return 'checking';
  return !source.countsItself || activity !== 'unavailable' ? 'ask' : 'unavailable';
}

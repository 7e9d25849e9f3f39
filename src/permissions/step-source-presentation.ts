import { he } from '@/i18n/he';
import type { HealthStatus } from '@/steps/types';

type StepSourceBadge = {
  label: string;
  /** One sentence that explains the state. */
  body: string;
  tone: 'neutral' | 'success' | 'warning';
};

const deliversSteps = ({ isLiveConnection, grantedMetrics }: HealthStatus) =>
  isLiveConnection && grantedMetrics.includes('steps');

function labelOf(status: HealthStatus | null) {
  const { health, today } = he;
  if (!status) return { label: today.stepsChecking, tone: 'neutral' } as const;
  if (deliversSteps(status)) {
    return { label: health.connected, tone: 'success' } as const;
  }
  const needsPermission = status.availability === 'needs-permission';
  const label = needsPermission ? health.needsPermissionShort : today.stepsSourceUnavailable;
  return { label, tone: 'warning' } as const;
}

/** The text that explains the state of the source, if the dictionary has one. */
export function stepSourceNote(status: HealthStatus | null): string | undefined {
  const notes = new Map(Object.entries(he.health.status));
  return notes.get(status?.noteKey.replace('health.status.', '') ?? '');
}

/** Label and explanation for the state of the step source; null while it is loading. */
export function stepSourcePresentation(status: HealthStatus | null): StepSourceBadge {
  return { ...labelOf(status), body: stepSourceNote(status) ?? he.today.stepsSourceHelp };
}

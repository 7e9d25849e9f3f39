import { Badge } from '@/ui';
import type { ShownState } from './use-phone-permissions';

const TONES = {
  granted: 'success',
  unavailable: 'warning',
  checking: 'neutral',
  ask: 'neutral',
  blocked: 'neutral',
} as const;

type StatusBadgeProps = { state: ShownState; labels: Record<ShownState, string> };

export function StatusBadge({ state, labels }: StatusBadgeProps) {
  return <Badge label={labels[state]} tone={TONES[state]} />;
}

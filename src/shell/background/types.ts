import type { SessionContextValue } from '@/auth/use-session';
import type { HealthStatus } from '@/health/types';
import type { DateKey } from '@/store/days';
import type { StepsControl, StepsOwner } from '../steps-control';

/** What work without a tap may depend on. */
export type BackgroundWork = StepsOwner & {
  ready: boolean;
  sessionStatus: SessionContextValue['status'];
  healthStatus: HealthStatus | null;
  stepsTarget: number;
  /** Rises with every change of data. */
  version: number;
  today: DateKey;
  steps: StepsControl;
};

import type { OvraScreenTime } from '../../../modules/ovra-screen-time';

export type { OvraScreenTime };

export type UsageStatistics = {
  /** Null when this build lacks it. */
  load(): Promise<OvraScreenTime | null>;
};

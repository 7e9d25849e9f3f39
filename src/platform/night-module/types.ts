import type { OvraSleep } from '../../../modules/ovra-sleep';

export type { OvraSleep };

export type NightModule = {
  /** Null when this build lacks it. */
  load(): Promise<OvraSleep | null>;
};

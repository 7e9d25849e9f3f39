import type { OvraSteps } from '../../../modules/ovra-steps';

export type { OvraSteps, RecordedDay, RecorderStatus } from '../../../modules/ovra-steps';

export type StepRecorder = {
  /** Null when this build lacks it. */
  load(): Promise<OvraSteps | null>;
};

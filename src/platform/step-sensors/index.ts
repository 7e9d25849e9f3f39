import type { StepSensors } from './types';

/** Android's pedometer has no history. There, the step recorder and Health Connect count steps. */
export const stepSensors: StepSensors = { mode: 'phone', pedometer: null };

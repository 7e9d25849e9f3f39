import type { StepSensors } from './types';

/** Android's pedometer knows no past: the step recorder and Health Connect count there. */
export const stepSensors: StepSensors = { mode: 'phone', pedometer: null };

import { loadOvraSteps } from '../../../modules/ovra-steps';
import type { StepRecorder } from './types';

export const stepRecorder: StepRecorder = { load: async () => loadOvraSteps() };

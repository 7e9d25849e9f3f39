import { loadStepRecorder } from '../../../modules/step-recorder';
import type { PhoneModule } from '../module-of-phone';
import type { StepRecorder } from './types';

export const stepRecorder: PhoneModule<StepRecorder> = { load: async () => loadStepRecorder() };

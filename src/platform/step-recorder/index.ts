import { loadStepRecorder } from '../../../modules/step-recorder';
import type { OptionalModule } from '../optional-module';
import type { StepRecorder } from './types';

export const stepRecorder: OptionalModule<StepRecorder> = { load: async () => loadStepRecorder() };

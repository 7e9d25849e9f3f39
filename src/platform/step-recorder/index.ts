/*
 * Loads the native step recorder on request; the async wrapper turns an exception while loading
 * into a rejection.
 */
import { loadStepRecorder } from '../../../modules/ovra-steps';
import type { OptionalModule } from '../optional-module';
import type { StepRecorder } from './types';

export const stepRecorder: OptionalModule<StepRecorder> = { load: async () => loadStepRecorder() };

export type { RecordedDay, RecorderStatus, StepRecorder } from '../../../modules/step-recorder';

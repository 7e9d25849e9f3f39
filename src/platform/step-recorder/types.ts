export type { RecordedDay, RecorderStatus, StepRecorder } from '../../../modules/ovra-steps';

export type { MotionMinute, NightModule } from '../../../modules/ovra-sleep';

export type { MotionMinute, NightModule } from '../../../modules/night-module';

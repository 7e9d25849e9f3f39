import { application } from './app-state';
import { backgroundTasks } from './background-tasks';
import { camera } from './camera';
import { clock } from './clock';
import { equipmentOfPhone } from './equipment';
import { untilIdle } from './idle';
import { resetAll, subscribe } from './keep';
import './loudspeaker';
import { motion } from './motion';
import { night } from './night';
import { keepTime } from './notifications/delivery';
import { tray } from './notifications/tray';
import { permissions } from './permissions';
import { record } from './record';
import { sound } from './sound';
import { steps } from './steps';
import { systemPages } from './system-pages';
import { usage } from './usage';
import { alarmSound } from './wake-alarms';

/**
 * What a person does with a real phone, for the page that draws it and for tests. The services that
 * the application sees are beside this, a file a facility.
 */
const pretendPhone = {
  application,
  notifications: tray,
  permissions,
  backgroundTasks,
  systemPages,
  equipment: equipmentOfPhone,
  camera,
  steps,
  usage,
  motion,
  sound,
  alarmSound,
  night,
  clock: {
    ...clock,
    set(moment: Date) {
      clock.set(moment);
      keepTime();
    },
    pass(ms: number) {
      clock.pass(ms);
      keepTime();
    },
  },
  record,
  untilIdle,
  subscribe,
  /** A new phone, for the next test. */
  reset: resetAll,
};

export type PretendPhone = typeof pretendPhone;

declare global {
  interface Window {
    pretendPhone?: PretendPhone;
  }
}

if (typeof window !== 'undefined') window.pretendPhone = pretendPhone;

// The application was closed when these were due, so it has no say in whether they are shown.
keepTime(false);

export { appStateService } from './app-state';
export { audioClipService } from './audio-clips';
export { backgroundTaskService } from './background-tasks';
export { lookForBarcodes } from './camera';
export { steadyTime } from './clock';
export { healthConnectService } from './health-connect';
export { accelerometerService } from './motion';
export { nightModuleService } from './night-module';
export { notificationService } from './notifications/service';
export { recordPretendSound } from './recorder';
export { runtimePermissionService } from './runtime-permissions';
export { stepRecorderService } from './step-recorder';
export { systemPages } from './system-pages';
export { usageStatisticsService } from './usage';

import { application } from './app-state';
import { backgroundTasks } from './background-tasks';
import { camera } from './camera';
import { clock } from './clock';
import { equipmentOfPhone } from './equipment';
import { untilIdle } from './idle';
import { resetAll, subscribe } from './persistent-state';
import './loudspeaker';
import { motion } from './motion';
import { night } from './night';
import { deliverDue } from './notifications/delivery';
import { tray } from './notifications/tray';
import { permissions } from './permissions';
import { record } from './record';
import { sound } from './sound';
import { steps } from './steps';
import { systemPages } from './system-pages';
import { usage } from './usage';
import { alarmSound } from './wake-alarms';

/**
 * Stands in for a phone's sensors, notifications and permissions in a browser. This object is for the
 * page around the application and for tests, which use it as one uses a real phone; the services below
 * are what the application gets.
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
      deliverDue();
    },
    pass(ms: number) {
      clock.pass(ms);
      deliverDue();
    },
  },
  record,
  untilIdle,
  subscribe,
  reset: resetAll,
};

export type PretendPhone = typeof pretendPhone;

declare global {
  interface Window {
    pretendPhone?: PretendPhone;
  }
}

if (typeof window !== 'undefined') window.pretendPhone = pretendPhone;

// Delivers what came due while the page was closed, as for an application that is not running.
deliverDue(false);

export { appStateService } from './app-state';
export { audioClipService } from './audio-clips';
export { backgroundTaskService } from './background-tasks';
export { listenForBarcodes } from './camera';
export { healthConnectService } from './health-connect';
export { accelerometerService } from './motion';
export { nightModuleService } from './night-module';
export { notificationService } from './notifications/service';
export { recordPretendSound } from './recorder';
export { runtimePermissionService } from './runtime-permissions';
export { stepRecorderService } from './step-recorder';
export { systemPages } from './system-pages';
export { usageStatisticsService } from './usage';

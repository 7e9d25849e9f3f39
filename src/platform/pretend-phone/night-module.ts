import type { PhoneModule } from '../module-of-phone';
import { completeNightModule } from '../night-module/complete';
import type { NightModule } from '../night-module/types';
import { has } from './equipment';
import { motionSessions } from './night-sessions';
import { readPermission } from './permissions';
import { systemPages } from './system-pages';
import { wakeAlarms } from './wake-alarms';

/** Without a recorder: the browser's own side of `recorder` does that. */
const sleep = completeNightModule({
  ...motionSessions,
  ...wakeAlarms,
  async forgetOwnerAsync(ownerId) {
    await motionSessions.forgetOwnerAsync(ownerId);
    await wakeAlarms.forgetOwnerAsync(ownerId);
  },
  batteryOptimizationStatusAsync: async () => readPermission('battery-optimization'),
  openBatteryOptimizationSettingsAsync: async () => systemPages.open('battery-optimization'),
  exactAlarmStatusAsync: async () => readPermission('exact-alarms'),
  openExactAlarmSettingsAsync: async () => systemPages.open('exact-alarms'),
});

export const nightModuleService: PhoneModule<NightModule> = {
  load: async () => (has('OvraSleep') ? sleep : null),
};

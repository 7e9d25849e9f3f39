import { completeNightModule } from '../night-module/complete';
import type { NightModule } from '../night-module/types';
import type { OptionalModule } from '../optional-module';
import { has } from './equipment';
import { motionSessions } from './night-sessions';
import { readPermission } from './permissions';
import { systemPages } from './system-pages';
import { wakeAlarms } from './wake-alarms';

/** Has no sound recorder: in a browser, `recorder` does not use this module. */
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

export const nightModuleService: OptionalModule<NightModule> = {
  load: async () => (has('OvraSleep') ? sleep : null),
};

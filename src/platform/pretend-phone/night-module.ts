import type { NightModule, OvraSleep } from '../night-module/types';
import { has } from './equipment';
import { readPermission } from './permissions';
import { systemPages } from './system-pages';

const sleep: OvraSleep = {
  batteryOptimizationStatusAsync: async () => readPermission('battery-optimization'),
  openBatteryOptimizationSettingsAsync: async () => systemPages.open('battery-optimization'),
  exactAlarmStatusAsync: async () => readPermission('exact-alarms'),
  openExactAlarmSettingsAsync: async () => systemPages.open('exact-alarms'),
};

export const nightModuleService: NightModule = {
  load: async () => (has('OvraSleep') ? sleep : null),
};

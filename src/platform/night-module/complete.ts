import type { NightModule } from './types';

type Fallbacks = Required<
  Omit<NightModule, 'getAlarmOwnerAsync' | 'playWakeAlarmAsync' | 'playAlarmSoundAsync'>
>;

const fallbacksFor = (module: Partial<NightModule>): Fallbacks => ({
  availableAsync: async () => false,
  samplingGenerationAsync: async () => 0,
  // Falls back to the module's own `startAsync`, looked up at the time of the call; if that was
  // missing too, the answer is false.
  startGuardedAsync: async (ownerId, startedAt) =>
    (await module.startAsync?.(ownerId, startedAt)) ?? false,
  startAsync: async () => false,
  resumeAsync: async () => false,
  // The one boolean that defaults to true: a module that cannot tell counts as collecting.
  isCollectingAsync: async () => true,
  isSessionActiveAsync: async () => false,
  readAsync: async () => [],
  stopAsync: async () => [],
  clearAsync: async () => undefined,
  pauseAsync: async () => undefined,
  keepScriptAwakeFromAsync: async () => undefined,
  forgetOwnerAsync: async () => undefined,

  startRecordingAsync: () => Promise.reject(new Error('This build cannot record')),
  takeLoudness: () => [],
  stopRecordingAsync: async () => undefined,
  addListener: () => ({ remove: () => undefined }),

  setAlarmOwnerAsync: async () => undefined,
  reconcileWakeAlarmsAsync: async () => undefined,
  suppressAlarmOccurrenceAsync: async () => undefined,
  dismissedAlarmsAsync: async () => ({}),
  setAlarmSoundVolumeAsync: async () => undefined,
  stopAlarmSoundAsync: async () => undefined,
  stopWakeAlarmAsync: async () => undefined,
  alarmVolumeAsync: async () => ({ volume: 1 }),

  batteryOptimizationStatusAsync: async () => 'unavailable',
  openBatteryOptimizationSettingsAsync: () => Promise.reject(new Error('This build has no page')),
  exactAlarmStatusAsync: async () => 'unavailable',
  openExactAlarmSettingsAsync: () => Promise.reject(new Error('This build has no page')),
});

/**
 * Adds the operations that an older build of the module lacks, so that callers need no checks. Changes
 * the module in place: a copy of a native object could not add event listeners.
 */
export function completeNightModule(module: Partial<NightModule>): NightModule {
  const fallbacks = Object.entries(fallbacksFor(module));
  // Reading the property also finds inherited operations, so none that the module has is replaced.
  const missing = fallbacks.filter(([name]) => !module[name as keyof NightModule]);
  return Object.assign(module, Object.fromEntries(missing)) as NightModule;
}

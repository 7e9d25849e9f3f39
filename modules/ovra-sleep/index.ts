import { requireOptionalNativeModule } from 'expo';

/** What a night needs of the phone's settings. Any operation may be missing in an older build. */
export type OvraSleep = Partial<{
  /** "granted" when the application is exempt, "ask" when it is not. */
  batteryOptimizationStatusAsync(): Promise<string>;
  openBatteryOptimizationSettingsAsync(): Promise<void>;
  /** "granted" or "ask". */
  exactAlarmStatusAsync(): Promise<string>;
  openExactAlarmSettingsAsync(): Promise<void>;
}>;

/** Null in a build without the module. */
export const loadOvraSleep = () => requireOptionalNativeModule<OvraSleep>('OvraSleep');

import { requireOptionalNativeModule } from 'expo';

/** Native module that reads Android's usage statistics. Callers have to validate the results. */
export type UsageStatistics = {
  /** "granted" or "ask". */
  getStatusAsync(): Promise<unknown>;
  /** "usage-access", or "app-details" where the phone allows only that page. */
  openUsageAccessSettingsAsync(): Promise<unknown>;
  openAppDetailsAsync(): Promise<void>;
  /**
   * Minutes in the foreground for each application and hour of a window of at most 26 hours. Hours
   * are counted from `startMs`. The `source` is "events", or "none" if Android has deleted the day.
   */
  readDayAsync(startMs: number, endMs: number): Promise<unknown>;
};

/** Null in a build without the module. */
export const loadUsageStatistics = () =>
  requireOptionalNativeModule<UsageStatistics>('OvraScreenTime');

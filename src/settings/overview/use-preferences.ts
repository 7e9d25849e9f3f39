import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import type { SettingsPatch } from '@/store/settings';

/** The settings, and a function that changes them. After a failed write they stay as they were. */
export function usePreferences() {
  const { settings, updateSettings } = useApp();
  const change = (patch: SettingsPatch) =>
    void updateSettings(patch).catch(logFailure('saving the settings'));
  return { settings, change };
}

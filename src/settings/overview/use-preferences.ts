import { logFailure } from '@/platform/log-failure';
import { useApp } from '@/screen/use-app';
import type { AppSettings, NotificationSettings } from '@/store/settings';

/** The settings, and functions that change them. After a failed write they stay as they were. */
export function usePreferences() {
  const { settings, updateSettings } = useApp();
  const change = (patch: Partial<AppSettings>) =>
    void updateSettings(patch).catch(logFailure('saving the settings'));
  return {
    settings,
    change,
    changeNotifications: (patch: Partial<NotificationSettings>) =>
      change({ notifications: { ...settings.notifications, ...patch } }),
  };
}

import { useApp } from '@/screen/use-app';
import type { AppSettings, NotificationSettings } from '@/store/settings';

/** Changes what the whole application goes by. A control shows what is kept, whatever was pressed. */
export function usePreferences() {
  const { settings, updateSettings } = useApp();
  const change = (patch: Partial<AppSettings>) => void updateSettings(patch).catch(() => undefined);
  return {
    settings,
    change,
    changeNotifications: (patch: Partial<NotificationSettings>) =>
      change({ notifications: { ...settings.notifications, ...patch } }),
  };
}

import { useRouter } from 'expo-router';
import { readDevicePermission } from '@/settings/device-permissions';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { useVisit } from '@/shell/use-visit';

const readPermission = () => readDevicePermission('notifications');

/** Turns the standing notification of the day's steps on and off. */
export function useNotificationSwitch() {
  const { settings, enableStepsNotification, updateSettings, refresh } = useApp();
  const { notifications } = settings;
  const router = useRouter();
  const { data: permission } = useAsyncData(readPermission, [], [useVisit()]);

  const change = useAction(async (on: boolean) => {
    if (!on) {
      await updateSettings({ notifications: { ...notifications, movement: false } });
      return 'off';
    }
    if ((await readPermission()) !== 'granted') {
      router.push('/settings/permissions');
      return 'denied';
    }
    if ((await enableStepsNotification()) !== 'granted') return 'denied';
    // The number is what the notification is for, so it may be read on the lock screen too.
    await updateSettings({
      notifications: { ...notifications, movement: true, hideContentOnLockScreen: false },
    });
    refresh();
    return 'on';
  });

  const isOn = notifications.movement && !notifications.hideContentOnLockScreen;
  return {
    // Until the phone has answered, it stands as it was left.
    isShown: isOn && (permission ?? 'granted') === 'granted',
    changing: change.running !== null,
    feedback: change.failure ? 'failed' : change.result,
    enable: () => change.run(true),
    disable: () => change.run(false),
  };
}

import { useRouter } from 'expo-router';
import { useState } from 'react';
import { readDevicePermission } from '@/settings/device-permissions';
import { useApp } from '@/shell/use-app';

type Feedback = 'saved' | 'denied' | 'failed';

/** Turns the standing notification of the day's steps on and off. */
export function useNotificationSwitch(isStillOwner: () => boolean) {
  const { settings, enableStepsNotification, updateSettings, refresh } = useApp();
  const { notifications } = settings;
  const router = useRouter();
  const [changing, setChanging] = useState(false);
  const [feedback, setFeedback] = useState<Feedback | null>(null);

  async function enable(): Promise<Feedback | null> {
    if ((await readDevicePermission('notifications')) !== 'granted') {
      router.push('/settings/permissions');
      return 'denied';
    }
    const answer = await enableStepsNotification();
    if (!isStillOwner()) return null;
    if (answer !== 'granted') return 'denied';
    // The number is what the notification is for, so it may be read on the lock screen too.
    await updateSettings({
      notifications: { ...notifications, movement: true, hideContentOnLockScreen: false },
    });
    return 'saved';
  }

  async function disable(): Promise<null> {
    await updateSettings({ notifications: { ...notifications, movement: false } });
    return null;
  }

  const change = async (turn: () => Promise<Feedback | null>) => {
    setChanging(true);
    setFeedback(null);
    const outcome = await turn().catch(() => 'failed' as const);
    setFeedback(outcome);
    setChanging(false);
    if (isStillOwner() && (outcome === 'saved' || outcome === null)) refresh();
  };

  return {
    isOn: notifications.movement,
    isShown: notifications.movement && !notifications.hideContentOnLockScreen,
    changing,
    feedback,
    enable: () => change(enable),
    disable: () => change(disable),
  };
}

import { useRouter } from 'expo-router';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import type { NotificationSettings } from '@/store/settings';
import { readDevicePermission } from './device-permissions';

const readPermission = () => readDevicePermission('notifications');

export type PersistentNotification = {
  /** By the settings; the phone may forbid it all the same. */
  isWanted: boolean;
  /** It may be there, but without what matters. Then it can be switched off as well. */
  isReduced?: boolean;
  whenOn: Partial<NotificationSettings>;
  whenOff: Partial<NotificationSettings>;
};

/** Turns a notification that stays in the tray on and off. */
export function useNotificationSwitch({
  isWanted,
  isReduced = false,
  whenOn,
  whenOff,
}: PersistentNotification) {
  const { settings, updateSettings, refresh } = useApp();
  const { notifications } = settings;
  const router = useRouter();
  const { data: permission } = useAsyncData(readPermission, [], [useFocusCount()]);

  const change = useAction(async (on: boolean) => {
    if (!on) {
      await updateSettings({ notifications: { ...notifications, ...whenOff } });
      return 'off';
    }
    if ((await readPermission()) !== 'granted') {
      router.push('/settings/permissions');
      return 'denied';
    }
    await updateSettings({ notifications: { ...notifications, ...whenOn } });
    refresh();
    return 'on';
  });

  // Until the phone has answered, as it was left.
  const isAllowed = (permission ?? 'granted') === 'granted';
  const outcome = change.failure ? 'failed' : change.result;
  return {
    isShown: isWanted && isAllowed,
    isInTray: (isWanted || isReduced) && isAllowed,
    changing: change.running !== null,
    /** Nobody is told of a denial who has allowed it since. */
    feedback: outcome === 'denied' && permission === 'granted' ? null : outcome,
    enable: () => change.run(true),
    disable: () => change.run(false),
  };
}

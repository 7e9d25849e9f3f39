import { useRouter } from 'expo-router';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import type { NotificationSettings } from '@/store/settings';
import { readDevicePermission } from './device-permissions';

const readPermission = () => readDevicePermission('notifications');

export type PersistentNotification = {
  /** Enabled in the application's settings. The phone may still block it. */
  isWanted: boolean;
  /** Shown without its main content. It can then be both enabled and disabled. */
  isReduced?: boolean;
  /** Prepares the notification on the phone. */
  onEnable(): Promise<'granted' | 'denied' | 'unsupported'>;
  whenOn: Partial<NotificationSettings>;
  whenOff: Partial<NotificationSettings>;
};

type Feedback = 'on' | 'off' | 'denied' | 'unsupported' | 'failed';

/** Switches a persistent notification on and off. */
export function useNotificationSwitch({
  isWanted,
  isReduced = false,
  onEnable,
  whenOn,
  whenOff,
}: PersistentNotification) {
  const { updateSettings, refresh } = useApp();
  const router = useRouter();
  const { data: permission } = useAsyncData(readPermission, [], { refreshOn: [useFocusCount()] });

  const change = useAction(async (on: boolean) => {
    if (!on) {
      await updateSettings({ notifications: whenOff });
      return 'off';
    }
    if ((await readPermission()) !== 'granted') {
      router.push('/settings/permissions');
      return 'denied';
    }
    const answer = await onEnable();
    if (answer === 'unsupported') return answer;
    // The permission was just read as granted, so this is a failure and not a denial.
    if (answer === 'denied') throw new Error('The notification was not prepared');
    await updateSettings({ notifications: whenOn });
    refresh();
    return 'on';
  });

  // Taken as granted while loading, so that the switch does not flicker.
  const isAllowed = (permission ?? 'granted') === 'granted';
  const outcome: Feedback | null = change.failure ? 'failed' : change.result;
  return {
    isShown: isWanted && isAllowed,
    /** Also while the phone blocks it: it would come back once the phone allows it again. */
    canDisable: isWanted || isReduced,
    changing: change.running !== null,
    /** A denial is no longer shown once the permission is granted. */
    feedback: outcome === 'denied' && permission === 'granted' ? null : outcome,
    enable: () => change.run(true),
    disable: () => change.run(false),
  };
}

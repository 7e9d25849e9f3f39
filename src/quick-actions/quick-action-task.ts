import { notifications } from '@/platform/notifications';
import type { NotificationAnswer } from '@/platform/notifications/types';
import { readSmokingToday } from '@/smoking/cigarette-log';
import { timeZoneOfPhone } from '@/store/days';
import { withPersistentStore } from '@/store/persistent-store';
import type { Store } from '@/store/types';
import { applyQuickAction } from './apply-quick-action';
import { quickActionFromResponse } from './quick-action';
import { readSmokingBackgroundConfig } from './quick-action-config';
import { showSmokingNotification } from './quick-action-notification';

const SMOKING_NOTIFICATION_TASK_NAME = 'ovra-smoking-action';

/** Logs a press while the application is closed, and updates the count of the notification. */
async function processSmokingBackgroundAction(store: Store, answer: NotificationAnswer) {
  const action = quickActionFromResponse(answer);
  if (!action || action.kind === 'camera') return 'ignored';
  const config = await readSmokingBackgroundConfig(store);
  if (config?.ownerId !== action.ownerId) return 'ignored';

  const result = await applyQuickAction(store, config, action);
  const { ownerId, hideContentOnLockScreen } = config;
  const today = await readSmokingToday(store, ownerId, timeZoneOfPhone());
  await showSmokingNotification({ ownerId, ...today, hideContentOnLockScreen });
  return result;
}

export const runSmokingNotificationTask = (answer: NotificationAnswer) =>
  withPersistentStore((store) => processSmokingBackgroundAction(store, answer));

notifications.answerInBackground(SMOKING_NOTIFICATION_TASK_NAME, runSmokingNotificationTask);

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
  const stored = await readSmokingBackgroundConfig(store);
  if (stored?.ownerId !== action.ownerId) return 'ignored';

  // The stored time zone may be out of date if the application was not opened since a journey.
  const config = { ...stored, timeZone: timeZoneOfPhone() };
  const result = await applyQuickAction(store, config, action);
  const { ownerId, timeZone, hideContentOnLockScreen } = config;
  const today = await readSmokingToday(store, ownerId, timeZone);
  // If the buttons were switched off meanwhile, the notification must not come back.
  const isUnchanged = (await readSmokingBackgroundConfig(store))?.generation === config.generation;
  if (isUnchanged) await showSmokingNotification({ ownerId, ...today, hideContentOnLockScreen });
  return result;
}

export const runSmokingNotificationTask = (answer: NotificationAnswer) =>
  withPersistentStore((store) => processSmokingBackgroundAction(store, answer));

notifications.answerInBackground(SMOKING_NOTIFICATION_TASK_NAME, runSmokingNotificationTask);

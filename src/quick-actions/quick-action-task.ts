import { notifications } from '@/platform/notifications';
import type { NotificationAnswer } from '@/platform/notifications/types';
import { readSmokingToday } from '@/smoking/cigarette-log';
import { getStore } from '@/store/get-store';
import type { Store } from '@/store/types';
import { type Applied, applyQuickAction } from './apply-quick-action';
import { quickActionFromResponse } from './quick-action';
import { readSmokingBackground } from './quick-action-config';
import { showSmokingNotification } from './quick-action-notification';

export const SMOKING_NOTIFICATION_TASK_NAME = 'ovra-smoking-action';

async function processPress(
  store: Store,
  answer: NotificationAnswer,
): Promise<Applied | 'ignored'> {
  const action = quickActionFromResponse(answer);
  if (!action || action.kind === 'camera') return 'ignored';
  const config = await readSmokingBackground(store);
  if (config?.ownerId !== action.ownerId) return 'ignored';

  const result = await applyQuickAction(store, config, action);
  const { ownerId, timeZone, hideContentOnLockScreen } = config;
  const today = await readSmokingToday(store, ownerId, timeZone);
  // Switched off meanwhile, it must not come back.
  const isUnchanged = (await readSmokingBackground(store))?.generation === config.generation;
  if (isUnchanged) await showSmokingNotification({ ownerId, ...today, hideContentOnLockScreen });
  return result;
}

/** Logs what a button says, whether or not anything of the application is on the screen. */
export async function runSmokingNotificationTask(
  answer: NotificationAnswer,
): Promise<Applied | 'ignored' | 'failed'> {
  try {
    const store = await getStore();
    // A store that stands in for the owner's record would lose the entry.
    return store.keepsRecords ? await processPress(store, answer) : 'failed';
  } catch {
    return 'failed';
  }
}

notifications.answerInBackground(SMOKING_NOTIFICATION_TASK_NAME, async (answer) => {
  await runSmokingNotificationTask(answer);
});

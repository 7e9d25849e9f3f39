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

async function processPress(store: Store, answer: NotificationAnswer) {
  const action = quickActionFromResponse(answer);
  if (!action || action.kind === 'camera') return;
  const stored = await readSmokingBackgroundConfig(store);
  if (stored?.ownerId !== action.ownerId) return;

  // The phone's day, also when nobody has opened the application since a flight.
  const config = { ...stored, timeZone: timeZoneOfPhone() };
  await applyQuickAction(store, config, action);
  const { ownerId, timeZone, hideContentOnLockScreen } = config;
  const today = await readSmokingToday(store, ownerId, timeZone);
  // Switched off meanwhile, it must not come back.
  const isUnchanged = (await readSmokingBackgroundConfig(store))?.generation === config.generation;
  if (isUnchanged) await showSmokingNotification({ ownerId, ...today, hideContentOnLockScreen });
}

notifications.answerInBackground('ovra-smoking-action', (answer) =>
  withPersistentStore((store) => processPress(store, answer)),
);

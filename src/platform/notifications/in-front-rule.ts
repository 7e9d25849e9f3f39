import type { InFrontBehavior, Notifications } from './types';

const comesForward: InFrontBehavior = {
  showBanner: true,
  showInList: true,
  playSound: true,
  priority: 'high',
};
const onlyListed: InFrontBehavior = {
  showBanner: false,
  showInList: true,
  playSound: false,
  priority: 'low',
};
const hidden: InFrontBehavior = { ...onlyListed, showInList: false };

function inFrontBehavior(notificationId: string): InFrontBehavior {
  if (/^ovra-(sleep-alarm|supplement)-/.test(notificationId)) return comesForward;
  return notificationId.startsWith('ovra-') ? onlyListed : hidden;
}

let installed = false;

/**
 * Alarms and reminders come forward also while the application is open. Whoever loads the
 * notifications calls this, so that the rule stands before the first one arrives.
 */
export function ensureNotificationHandler(notifications: Pick<Notifications, 'setInFrontRule'>) {
  if (installed) return;
  installed = true;
  notifications.setInFrontRule(inFrontBehavior);
}

import { notifications } from '@/platform/notifications';
import type { NotificationAnswer } from '@/platform/notifications/types';
import { type QuickNotificationAction, quickActionFromResponse } from './quick-action';

/**
 * Told of each press while the application runs, and of the one that may have started it. Returns a
 * function that stops listening.
 */
export function listenForQuickNotificationActions(
  listener: (action: QuickNotificationAction) => Promise<void>,
): () => void {
  let isActive = true;
  let hasHeard = false;

  const hear = async (answer: NotificationAnswer | null) => {
    const action = answer && quickActionFromResponse(answer);
    if (!action || !isActive) return;
    hasHeard = true;
    await listener(action);
    if (isActive) await notifications.clearLastAnswer();
  };
  // What failed is told again to the next listener.
  const attempt = (answer: NotificationAnswer | null) => hear(answer).catch(() => undefined);

  const stop = notifications.onAnswer(attempt);
  notifications.lastAnswer().then(
    (answer) => (hasHeard ? undefined : attempt(answer)),
    () => undefined,
  );
  return () => {
    isActive = false;
    stop();
  };
}

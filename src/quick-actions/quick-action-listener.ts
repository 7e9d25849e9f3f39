import { listenFor } from '@/platform/notifications/listen-for';
import { type QuickNotificationAction, quickActionFromResponse } from './quick-action';

export const listenForQuickNotificationActions = (
  listener: (action: QuickNotificationAction) => Promise<void>,
) => listenFor(quickActionFromResponse, listener);

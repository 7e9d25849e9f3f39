import { z } from 'zod';
import type { NotificationAnswer } from '@/platform/notifications/types';

export const SMOKING_LOG_ACTION_ID = 'ovra-smoking-log-cigarette';
export const WATER_LOG_ACTION_ID = 'ovra-quick-log-water';
export const MEAL_CAMERA_ACTION_ID = 'ovra-open-meal-camera';

type Press = {
  ownerId: string;
  /** New each time the notification is shown, to recognise a press that is delivered twice. */
  token: string;
  /** In ms. */
  tappedAt: number;
};
/** A press of a button that logs an entry without opening the application. */
export type QuickLogAction = Press & { kind: 'cigarette' | 'water' };
/** A press of one of the notification's buttons. */
type QuickNotificationAction = QuickLogAction | (Press & { kind: 'camera' });

const KINDS = new Map<string, QuickNotificationAction['kind']>([
  [SMOKING_LOG_ACTION_ID, 'cigarette'],
  [WATER_LOG_ACTION_ID, 'water'],
  [MEAL_CAMERA_ACTION_ID, 'camera'],
]);

const quickActionPayload = z.object({
  ovraAction: z.literal('smoking-log'),
  ownerId: z.string(),
  token: z.string(),
});
type QuickActionPayload = z.output<typeof quickActionPayload>;

export function createQuickActionPayload(ownerId: string): QuickActionPayload {
  const token = `${ownerId}:${Date.now()}:${Math.random().toString(36).slice(2)}`;
  return { ovraAction: 'smoking-log', ownerId, token };
}

/** Null unless one of the buttons was pressed, also for a tap on the notification itself. */
export function quickActionFromResponse(
  answer: NotificationAnswer,
): QuickNotificationAction | null {
  const kind = KINDS.get(answer.actionId);
  const { data } = quickActionPayload.safeParse(answer.data);
  if (!kind || !data) return null;
  const { ownerId, token } = data;
  const now = Date.now();
  return { kind, ownerId, token, tappedAt: Math.min(answer.tappedAt ?? now, now) };
}

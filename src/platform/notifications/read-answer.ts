import { z } from 'zod';
import { DEFAULT_ACTION, type NotificationAnswer, type NotificationData } from './types';

const data = z.record(z.string(), z.unknown());

const response = z.object({
  actionIdentifier: z.string(),
  ovraTappedAt: z.int().positive().optional().catch(undefined),
  notification: z.object({
    date: z.number().nullish().catch(null),
    request: z.object({ identifier: z.string(), content: z.unknown() }),
  }),
});

/** The data is an object, or JSON text when a background task receives it. */
export function readData(content: unknown): NotificationData {
  const { data: record, dataString } = z
    .object({ data: data.nullish().catch(null), dataString: z.string().nullish().catch(null) })
    .catch({ data: null, dataString: null })
    .parse(content);
  if (record) return record;
  try {
    return data.catch({}).parse(JSON.parse(dataString ?? '{}'));
  } catch {
    return {};
  }
}

/** Null for anything but an answer: the background task also runs for notifications that arrive. */
export function readAnswer(value: unknown, defaultAction: string): NotificationAnswer | null {
  const read = response.safeParse(value);
  if (!read.success) return null;
  const { actionIdentifier, notification, ovraTappedAt: tappedAt } = read.data;
  return {
    actionId: actionIdentifier === defaultAction ? DEFAULT_ACTION : actionIdentifier,
    notificationId: notification.request.identifier,
    deliveredAt: notification.date ?? null,
    ...(tappedAt && { tappedAt }),
    data: readData(notification.request.content),
  };
}

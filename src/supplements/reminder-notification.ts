import { z } from 'zod';
import { he } from '@/i18n/he';
import type {
  NotificationData,
  NotificationRequest,
  Notifications,
  Trigger,
} from '@/platform/notifications/types';
import { type DateKey, EVERY_DAY } from '@/store/days';
import type { SupplementRow } from '@/store/tables/supplements';
import { reminderTime, type SupplementReminder, supplementId } from './reminder-rules';
import { minuteOf, type SupplementOccurrence } from './reminder-times';

export const SUPPLEMENT_CHANNEL_ID = 'ovra-supplements';
const SUPPLEMENT_CATEGORY_ID = 'ovra_supplement_actions';
export const SUPPLEMENT_TAKEN_ACTION = 'ovra-supplement-taken';
export const SUPPLEMENT_SNOOZE_ACTION = 'ovra-supplement-snooze';
const SUPPLEMENT_SNOOZE_SECONDS = 600;

const PREFIX = 'ovra-supplement-';
const SNOOZE_PREFIX = `${PREFIX}snooze-`;

export const isReminder = (id: string) => id.startsWith(PREFIX);
export const isSnooze = (id: string) => id.startsWith(SNOOZE_PREFIX);

const payload = z.object({
  ovraAction: z.literal('supplement-reminder'),
  ownerId: z.string().min(1),
  supplementId,
  time: reminderTime,
  /** In ms. What repeats has none: its occurrences differ by the time of delivery. */
  occurrenceAt: z.number().optional().catch(undefined),
});
type SupplementReminderPayload = z.output<typeof payload>;

/** Null for whatever is no reminder of a supplement. */
export const readPayload = (data: NotificationData): SupplementReminderPayload | null =>
  payload.safeParse(data).data ?? null;

/** What somebody is reminded of: a supplement at one of its times. */
export type Dose = { ownerId: string; supplementId: string; time: string };

const nameOf = ({ supplementId, time }: Dose) => `${supplementId}-${time.replace(':', '')}`;

export const snoozeId = (dose: Dose, day: DateKey) => `${SNOOZE_PREFIX}${nameOf(dose)}-${day}`;
export const datedId = (dose: Dose, day: DateKey) => `${PREFIX}${nameOf(dose)}-monthly-${day}`;

/** Without its channel and its buttons a reminder is not shown, or cannot be answered. */
export async function prepareReminders(service: Notifications) {
  const { reminderChannel, reminderTaken, reminderSnooze } = he.supplements;
  await service.setCategory(SUPPLEMENT_CATEGORY_ID, [
    { id: SUPPLEMENT_TAKEN_ACTION, title: reminderTaken, opensApp: false },
    { id: SUPPLEMENT_SNOOZE_ACTION, title: reminderSnooze, opensApp: false },
  ]);
  await service.setChannel({
    id: SUPPLEMENT_CHANNEL_ID,
    name: reminderChannel,
    importance: 'high',
  });
}

function notification(
  id: string,
  name: string,
  trigger: Trigger,
  { ownerId, supplementId, time }: Dose,
  occurrenceAt?: number,
): NotificationRequest {
  return {
    id,
    content: {
      title: he.supplements.reminderTitle,
      body: name,
      channelId: SUPPLEMENT_CHANNEL_ID,
      ringsInFront: true,
      categoryId: SUPPLEMENT_CATEGORY_ID,
      priority: 'high',
      data: {
        ovraAction: 'supplement-reminder',
        ownerId,
        supplementId,
        time,
        ...(occurrenceAt !== undefined && { occurrenceAt }),
      } satisfies SupplementReminderPayload,
    },
    trigger,
    punctual: true,
  };
}

/** Rings at every time of the reminder, by the clock of the phone. */
export function repeatingNotifications(
  ownerId: string,
  name: string,
  { supplementId, times, weekdays }: SupplementReminder,
): NotificationRequest[] {
  return times.flatMap((time) => {
    const dose = { ownerId, supplementId, time };
    const id = PREFIX + nameOf(dose);
    const clock = { hour: Math.floor(minuteOf(time) / 60), minute: minuteOf(time) % 60 };
    return weekdays.length === EVERY_DAY.length
      ? [notification(`${id}-daily`, name, { kind: 'daily', ...clock }, dose)]
      : weekdays.map((day) =>
          notification(`${id}-${day}`, name, { kind: 'weekly', weekday: day + 1, ...clock }, dose),
        );
  });
}

/** Rings once. */
export function datedNotification(
  { id: supplementId, ownerId, name }: SupplementRow,
  { date, time, at }: SupplementOccurrence,
): NotificationRequest {
  const dose = { ownerId, supplementId, time };
  return notification(datedId(dose, date), name, { kind: 'at', instant: new Date(at) }, dose, at);
}

/** It keeps the occurrence that was put off, however often. */
export const snoozeNotification = (name: string, dose: Dose, day: DateKey, occurrenceAt: number) =>
  notification(
    snoozeId(dose, day),
    name,
    { kind: 'after', seconds: SUPPLEMENT_SNOOZE_SECONDS },
    dose,
    occurrenceAt,
  );

import { z } from 'zod';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { weekdays } from '@/i18n/he/language';
import type {
  NotificationData,
  NotificationRequest,
  Notifications,
  Trigger,
} from '@/platform/notifications/types';
import { type DateKey, dayOfWeek, EVERY_DAY, isDateKey } from '@/store/days';
import type { SupplementRow } from '@/store/tables/supplements';
import { reminderTime, supplementId } from './reminder-rules';
import {
  dayOfOccurrence,
  lastInstant,
  minuteOf,
  type SupplementOccurrence,
} from './reminder-times';

export const SUPPLEMENT_CHANNEL_ID = 'ovra-supplements';
const SUPPLEMENT_CATEGORY_ID = 'ovra_supplement_actions';
export const SUPPLEMENT_TAKEN_ACTION = 'ovra-supplement-taken';
export const SUPPLEMENT_SNOOZE_ACTION = 'ovra-supplement-snooze';
/** As its button says. */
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
  /** The day of the dose, wherever the phone is by then. What repeats has none. */
  date: z.string().refine(isDateKey).optional().catch(undefined),
  /** What it was called, to know when the reminder is no longer true. */
  name: z.string().optional().catch(undefined),
});
type SupplementReminderPayload = z.output<typeof payload>;

/** Null for whatever is no reminder of a supplement. */
export const readPayload = (data: NotificationData): SupplementReminderPayload | null =>
  payload.safeParse(data).data ?? null;

/** The day of the dose that a notification is about, which rang at that moment, in ms. */
export const dayOfReminder = (
  { date, time, occurrenceAt }: SupplementReminderPayload,
  rangAt: number | null,
  timeZone: string,
): DateKey =>
  date ?? dayOfOccurrence(occurrenceAt ?? rangAt ?? lastInstant(time, timeZone), time, timeZone);

/** What somebody is reminded of: a supplement at one of its times. */
export type Dose = { ownerId: string; supplementId: string; time: string };

const nameOf = ({ supplementId, time }: Dose) => `${supplementId}-${time.replace(':', '')}`;

const snoozeId = (dose: Dose, day: DateKey) => `${SNOOZE_PREFIX}${nameOf(dose)}-${day}`;
export const datedId = (dose: Dose, day: DateKey) => `${PREFIX}${nameOf(dose)}-monthly-${day}`;
const dailyId = (dose: Dose) => `${PREFIX}${nameOf(dose)}-daily`;
export const weeklyId = (dose: Dose, weekday: number) => `${PREFIX}${nameOf(dose)}-${weekday}`;

/** Whether what repeats under that id rings on that weekday. */
export const repeatsOn = (id: string, dose: Dose, weekday: number) =>
  id === dailyId(dose) || id === weeklyId(dose, weekday);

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

/** Those of several days may lie in the tray together; of a daily one the latest takes its place. */
function titleOf(weekday: number | null, time: string): string {
  const { reminderTitle, reminderOfDay } = he.supplements;
  const day = weekday === null ? null : weekdays[weekday];
  return `${reminderTitle} · ${day ? fill(reminderOfDay, { day, time }) : time}`;
}

function notification(
  id: string,
  item: SupplementRow,
  { weekday, time }: { weekday: number | null; time: string },
  trigger: Trigger,
  occurrence: { occurrenceAt?: number; date?: DateKey } = {},
): NotificationRequest {
  return {
    id,
    content: {
      title: titleOf(weekday, time),
      body: item.name,
      channelId: SUPPLEMENT_CHANNEL_ID,
      categoryId: SUPPLEMENT_CATEGORY_ID,
      priority: 'high',
      data: {
        ovraAction: 'supplement-reminder',
        ownerId: item.ownerId,
        supplementId: item.id,
        time,
        name: item.name,
        ...occurrence,
      } satisfies SupplementReminderPayload,
    },
    trigger,
    punctual: true,
  };
}

export const doseOf = ({ id: supplementId, ownerId }: SupplementRow, time: string): Dose => ({
  ownerId,
  supplementId,
  time,
});

/**
 * Rings on those weekdays, by the clock of the phone. Sunday is 0. Every day takes one entry, unless
 * each is to have its own.
 */
export function repeatingNotifications(
  item: SupplementRow,
  time: string,
  days: readonly number[],
  areSeparate = false,
): NotificationRequest[] {
  const dose = doseOf(item, time);
  const clock = { hour: Math.floor(minuteOf(time) / 60), minute: minuteOf(time) % 60 };
  if (days.length === EVERY_DAY.length && !areSeparate) {
    const trigger: Trigger = { kind: 'daily', ...clock };
    return [notification(dailyId(dose), item, { weekday: null, time }, trigger)];
  }
  return days.map((weekday) => {
    const trigger: Trigger = { kind: 'weekly', weekday: weekday + 1, ...clock };
    return notification(weeklyId(dose, weekday), item, { weekday, time }, trigger);
  });
}

function notificationOnce(
  id: string,
  item: SupplementRow,
  { date, time, at }: SupplementOccurrence,
  trigger: Trigger,
) {
  const dose = { weekday: dayOfWeek(date), time };
  return notification(id, item, dose, trigger, { occurrenceAt: at, date });
}

export function datedNotification(item: SupplementRow, occurrence: SupplementOccurrence) {
  const id = datedId(doseOf(item, occurrence.time), occurrence.date);
  return notificationOnce(id, item, occurrence, { kind: 'at', instant: new Date(occurrence.at) });
}

/** However often a dose is put off, it stays that of its day. */
export function snoozeNotification(item: SupplementRow, occurrence: SupplementOccurrence) {
  const id = snoozeId(doseOf(item, occurrence.time), occurrence.date);
  const trigger: Trigger = { kind: 'after', seconds: SUPPLEMENT_SNOOZE_SECONDS };
  return notificationOnce(id, item, occurrence, trigger);
}

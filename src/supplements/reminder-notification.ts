import { z } from 'zod';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { weekdays } from '@/i18n/he/language';
import { notifications } from '@/platform/notifications';
import type {
  NotificationData,
  NotificationRequest,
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

const SUPPLEMENT_CHANNEL_ID = 'ovra-supplements';
const SUPPLEMENT_CATEGORY_ID = 'ovra_supplement_actions';
export const SUPPLEMENT_TAKEN_ACTION = 'ovra-supplement-taken';
export const SUPPLEMENT_SNOOZE_ACTION = 'ovra-supplement-snooze';
/** The text of the button names this time too. */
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
  /** In ms. Missing in repeating notifications, whose time of delivery tells the occurrence. */
  occurrenceAt: z.number().optional().catch(undefined),
  /** The day of the dose, in whichever time zone the phone is then. Missing in repeating ones. */
  date: z.string().refine(isDateKey).optional().catch(undefined),
  /** The supplement's name, as shown. */
  name: z.string().optional().catch(undefined),
});
type SupplementReminderPayload = z.output<typeof payload>;

/** Null for the data of any other notification. */
export const readPayload = (data: NotificationData): SupplementReminderPayload | null =>
  payload.safeParse(data).data ?? null;

/** The day of the dose that a notification reminds of. `rangAt` is its time of delivery, in ms. */
export const dayOfReminder = (
  { date, time, occurrenceAt }: SupplementReminderPayload,
  rangAt: number | null,
  timeZone: string,
): DateKey =>
  date ?? dayOfOccurrence(occurrenceAt ?? rangAt ?? lastInstant(time, timeZone), time, timeZone);

/** A supplement at one of its times of day. */
export type Dose = { ownerId: string; supplementId: string; time: string };

const nameOf = ({ supplementId, time }: Dose) => `${supplementId}-${time.replace(':', '')}`;

const snoozeId = (dose: Dose, day: DateKey) => `${SNOOZE_PREFIX}${nameOf(dose)}-${day}`;
/** Of daily and weekly reminders too: phones have notifications planned under these ids. */
export const datedId = (dose: Dose, day: DateKey) => `${PREFIX}${nameOf(dose)}-monthly-${day}`;
const dailyId = (dose: Dose) => `${PREFIX}${nameOf(dose)}-daily`;
export const weeklyId = (dose: Dose, weekday: number) => `${PREFIX}${nameOf(dose)}-${weekday}`;

/** Whether the id is that of a repeating notification of the dose which rings on this weekday. */
export const repeatsOn = (id: string, dose: Dose, weekday: number) =>
  id === dailyId(dose) || id === weeklyId(dose, weekday);

/** Creates the buttons and the channel. A reminder without its channel is not shown. */
export async function prepareReminders() {
  const { reminderChannel, reminderTaken, reminderSnooze } = he.supplements;
  await notifications.setCategory(SUPPLEMENT_CATEGORY_ID, [
    { id: SUPPLEMENT_TAKEN_ACTION, title: reminderTaken, opensApp: false },
    { id: SUPPLEMENT_SNOOZE_ACTION, title: reminderSnooze, opensApp: false },
  ]);
  await notifications.setChannel({
    id: SUPPLEMENT_CHANNEL_ID,
    name: reminderChannel,
    importance: 'high',
  });
}

/**
 * Names the weekday, since reminders of several days may be in the tray together. A daily one has none:
 * it replaces that of the day before.
 */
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
      staysAfterTap: true,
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
 * Notifications that repeat on these weekdays at the phone's local time. Sunday is 0. One daily
 * notification covers the whole week, unless `areSeparate`.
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

/** A snoozed dose keeps its day, also after midnight. */
export function snoozeNotification(item: SupplementRow, occurrence: SupplementOccurrence) {
  const id = snoozeId(doseOf(item, occurrence.time), occurrence.date);
  const trigger: Trigger = { kind: 'after', seconds: SUPPLEMENT_SNOOZE_SECONDS };
  return notificationOnce(id, item, occurrence, trigger);
}

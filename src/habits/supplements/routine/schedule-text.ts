import { fill } from '@/i18n/fill';
import { ltr } from '@/i18n/format';
import type { Strings } from '@/i18n/he';
import type { ReminderDelivery } from '../reminder-delivery';
import { SUPPLEMENT_REMINDER_DAYS, type SupplementReminder } from '../reminder-rules';
import type { ReminderSyncStatus } from '../reminder-schedule';

type Texts = Strings['supplements'];

/** The letters of the week, Sunday first. */
export const weekdayNames = (texts: Texts) => [
  texts.reminderSun,
  texts.reminderMon,
  texts.reminderTue,
  texts.reminderWed,
  texts.reminderThu,
  texts.reminderFri,
  texts.reminderSat,
];

function daysText({ frequency, monthDay, weekdays }: SupplementReminder, texts: Texts): string {
  if (frequency === 'monthly') return fill(texts.monthDaySummary, { day: monthDay ?? '' });
  if (weekdays.length === SUPPLEMENT_REMINDER_DAYS.length) return texts.frequencyDaily;
  const names = weekdayNames(texts);
  return weekdays.map((day) => names[day]).join(', ');
}

/** When somebody means to take it, also where the phone does not remind them. */
export function scheduleText(reminder: SupplementReminder | undefined, texts: Texts): string {
  if (!reminder?.enabled && !reminder?.frequency) return texts.reminderDisabledHint;
  return `${daysText(reminder, texts)} · ${reminder.times.map(ltr).join(', ')}`;
}

type RingingState = {
  reminder: SupplementReminder | undefined;
  isSwitchedOn: boolean;
  /** What came of the last planning on this screen. */
  lastSync: ReminderSyncStatus | null;
  delivery: ReminderDelivery | null;
};

/** Whether the phone rings for the item, as the name of its text. */
export function ringingState({ reminder, isSwitchedOn, lastSync, delivery }: RingingState) {
  if (!reminder?.enabled) return 'reminderOff';
  if (!isSwitchedOn) return 'reminderGlobalDisabledShort';
  if (delivery !== 'on-time') return 'reminderNeedsCheck';
  // Since the permission was given, everything has been planned anew.
  if (lastSync === null || lastSync === 'no-permission') return 'reminderConfigured';
  return lastSync === 'scheduled' ? 'reminderOn' : 'reminderNeedsCheck';
}

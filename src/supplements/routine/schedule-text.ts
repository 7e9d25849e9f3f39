import { fill } from '@/i18n/fill';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SUPPLEMENT_REMINDER_DAYS, type SupplementReminder } from '../reminder-rules';
import type { ReminderSyncStatus } from '../reminder-schedule';

const texts = he.supplements;

export const kindOf = (reminder: SupplementReminder | null | undefined) =>
  reminder?.kind === 'medication' ? texts.medicationKind : texts.supplementKind;

/** The letters of the week, Sunday first. */
export const WEEKDAY_NAMES = [
  texts.reminderSun,
  texts.reminderMon,
  texts.reminderTue,
  texts.reminderWed,
  texts.reminderThu,
  texts.reminderFri,
  texts.reminderSat,
];

function daysText({ frequency, monthDay, weekdays }: SupplementReminder): string {
  if (frequency === 'monthly') return fill(texts.monthDaySummary, { day: monthDay ?? '' });
  if (weekdays.length === SUPPLEMENT_REMINDER_DAYS.length) return texts.frequencyDaily;
  return weekdays.map((day) => WEEKDAY_NAMES[day]).join(', ');
}

/** The days and times of an item, also while its notifications are off. */
export function scheduleText(reminder: SupplementReminder | undefined): string {
  if (!reminder?.enabled && !reminder?.frequency) return texts.reminderDisabledHint;
  return `${daysText(reminder)} · ${reminder.times.map(ltr).join(', ')}`;
}

type RingingState = {
  reminder: SupplementReminder | undefined;
  isSwitchedOn: boolean;
  /** The result of the last planning that this screen started. */
  lastSync: ReminderSyncStatus | null;
  isAllowed: boolean | null;
};

/** Whether the phone rings for the item, as a key of `he.supplements`. */
export function ringingState({ reminder, isSwitchedOn, lastSync, isAllowed }: RingingState) {
  if (!reminder?.enabled) return 'reminderOff';
  if (!isSwitchedOn) return 'reminderGlobalDisabledShort';
  if (!isAllowed) return 'reminderNeedsCheck';
  // "no-permission" is out of date: after it was granted, the reminders were planned again.
  if (lastSync === null || lastSync === 'no-permission') return 'reminderConfigured';
  return lastSync === 'scheduled' ? 'reminderOn' : 'reminderNeedsCheck';
}

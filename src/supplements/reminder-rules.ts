import { z } from 'zod';
import { type DateKey, dayOfWeek, EVERY_DAY, inWeekOrder } from '@/store/days';

export const SUPPLEMENT_REMINDER_DAYS = EVERY_DAY;
export const MAX_SUPPLEMENT_REMINDERS = 12;
export const MAX_SUPPLEMENT_TIMES = 3;

const FREQUENCIES = ['daily', 'weekly', 'monthly'] as const;
export type Frequency = (typeof FREQUENCIES)[number];

export type SupplementKind = 'supplement' | 'medication';

/** The schedule of a supplement, and whether the phone reminds of it. */
export type SupplementReminder = {
  supplementId: string;
  enabled: boolean;
  /** All seven for a daily reminder; a monthly one does not use them. */
  weekdays: number[];
  /** "08:00", the earliest first. */
  times: string[];
  /** Missing in older records, to which `weekdays` applies. */
  frequency?: Frequency;
  monthDay?: number;
  kind?: SupplementKind;
};

export const supplementId = z.string().regex(/^[\w-]{1,80}$/);
export const reminderTime = z.string().regex(/^([01]\d|2[0-3]):[0-5]\d$/);

const inDayOrder = (times: readonly unknown[]) =>
  [...new Set(times)].filter((time) => reminderTime.safeParse(time).success).sort();

const reminder = z
  .object({
    supplementId,
    enabled: z.boolean().catch(false),
    weekdays: z.array(z.unknown()).transform(inWeekOrder),
    times: z
      .array(z.unknown())
      .transform(inDayOrder)
      .pipe(z.array(z.string()).min(1).max(MAX_SUPPLEMENT_TIMES)),
    frequency: z.enum(FREQUENCIES).optional(),
    monthDay: z.int().min(1).max(31).optional().catch(undefined),
    kind: z.enum(['medication', 'supplement']).optional().catch(undefined),
  })
  .refine(({ frequency, monthDay, weekdays }) =>
    frequency === 'monthly' ? monthDay !== undefined : weekdays.length > 0,
  )
  .transform(
    ({ frequency, monthDay, kind, weekdays, ...rest }): SupplementReminder => ({
      ...rest,
      weekdays: frequency === 'daily' ? [...SUPPLEMENT_REMINDER_DAYS] : weekdays,
      ...(frequency && { frequency }),
      ...(frequency === 'monthly' && { monthDay }),
      ...(kind && { kind }),
    }),
  );

/** The reminder without invalid values, or null if it could never ring. */
export const validReminder = (value: unknown): SupplementReminder | null =>
  reminder.safeParse(value).data ?? null;

/** Whether the supplement is to be taken that day, with or without a notification. */
export function reminderDateMatches(reminder: SupplementReminder, date: DateKey): boolean {
  return reminder.frequency === 'monthly'
    ? Number(date.slice(-2)) === reminder.monthDay
    : reminder.weekdays.includes(dayOfWeek(date));
}

export const reminderOccursOn = (reminder: SupplementReminder, date: DateKey): boolean =>
  reminder.enabled && reminderDateMatches(reminder, date);

import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { inWeekOrder } from '@/store/days';
import {
  type Frequency,
  SUPPLEMENT_REMINDER_DAYS,
  type SupplementKind,
  type SupplementReminder,
  validReminder,
} from '../reminder-rules';
import { insertColon } from './typed-time';

export type ReminderEditorInput = {
  /** "new" while the item is not stored yet. */
  supplementId: string;
  initial: SupplementReminder | null;
  kind: SupplementKind;
  onSave: (reminder: SupplementReminder) => Promise<unknown>;
};

/** The choices of the editor. Times and the day of the month are kept as typed. */
type Choices = {
  enabled: boolean;
  frequency: Frequency;
  /** For a weekly reminder. */
  weekdays: readonly number[];
  times: readonly string[];
  monthDay: string;
};

function choicesOf(initial: SupplementReminder | null): Choices {
  const { enabled = true, weekdays = SUPPLEMENT_REMINDER_DAYS, times = ['08:00'] } = initial ?? {};
  const usual = weekdays.length < SUPPLEMENT_REMINDER_DAYS.length ? 'weekly' : 'daily';
  const { frequency = usual, monthDay = 1 } = initial ?? {};
  return {
    enabled,
    frequency,
    // Without any day at first: if all were selected, a press on the wanted one would leave the others.
    weekdays: frequency === 'weekly' ? weekdays : [],
    times,
    monthDay: String(monthDay),
  };
}

const ADDED_TIME = '12:00';

export function useReminderEditor({ supplementId, initial, kind, onSave }: ReminderEditorInput) {
  const [choices, setChoices] = useState(() => choicesOf(initial));
  const { enabled, frequency, weekdays, times, monthDay } = choices;
  const choose = (patch: Partial<Choices>) => setChoices((known) => ({ ...known, ...patch }));

  /** Saves the reminder, or returns why it cannot be saved. */
  const saving = useAction(async () => {
    const reminder = validReminder({
      supplementId,
      enabled,
      weekdays: frequency === 'weekly' ? weekdays : SUPPLEMENT_REMINDER_DAYS,
      times,
      frequency,
      monthDay: Number(monthDay),
      kind,
    });
    // `validReminder` leaves out invalid times, which are errors here.
    if (!reminder || reminder.times.length < new Set(times).size) {
      return he.supplements.reminderInvalidSchedule;
    }
    await onSave(reminder);
    return null;
  });

  return {
    choices,
    choose,
    toggleDay: (day: number) =>
      choose({
        weekdays: weekdays.includes(day)
          ? weekdays.filter((chosen) => chosen !== day)
          : inWeekOrder([...weekdays, day]),
      }),
    typeTime: (place: number, typed: string) =>
      choose({ times: times.with(place, insertColon(typed)) }),
    addTime: () => choose({ times: [...times, ADDED_TIME] }),
    removeTime: (place: number) => choose({ times: times.toSpliced(place, 1) }),
    problem: saving.result,
    isSaving: saving.running !== null,
    save: () => saving.run(),
  };
}

export type EditedReminder = ReturnType<typeof useReminderEditor>;

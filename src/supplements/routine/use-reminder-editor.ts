import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { inWeekOrder } from '@/store/days';
import {
  type Frequency,
  SUPPLEMENT_REMINDER_DAYS,
  type SupplementKind,
  type SupplementReminder,
  validReminder,
} from '../reminder-rules';
import { completeTime, insertColon } from './typed-time';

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
  weekdays: readonly number[];
  times: readonly string[];
  monthDay: string;
};

function choicesOf(initial: SupplementReminder | null): Choices {
  const { enabled = true, weekdays = SUPPLEMENT_REMINDER_DAYS, times = ['08:00'] } = initial ?? {};
  const usual = weekdays.length < SUPPLEMENT_REMINDER_DAYS.length ? 'weekly' : 'daily';
  const { frequency = usual, monthDay = 1 } = initial ?? {};
  return { enabled, frequency, weekdays, times, monthDay: String(monthDay) };
}

const ADDED_TIME = '12:00';

export function useReminderEditor({ supplementId, initial, kind, onSave }: ReminderEditorInput) {
  const [choices, setChoices] = useState(() => choicesOf(initial));
  const { enabled, frequency, weekdays, times, monthDay } = choices;
  const choose = (patch: Partial<Choices>) => setChoices((known) => ({ ...known, ...patch }));

  const saving = useAction(async () => {
    const completeTimes = times.map(completeTime);
    const reminder = validReminder({
      supplementId,
      enabled,
      weekdays: frequency === 'daily' ? SUPPLEMENT_REMINDER_DAYS : weekdays,
      times: completeTimes,
      frequency,
      monthDay: Number(monthDay),
      kind,
    });
    // `validReminder` leaves out invalid times, which are an error here.
    if (!reminder || reminder.times.length < new Set(completeTimes).size) return 'invalid';
    await onSave(reminder);
    return 'saved';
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
    leaveTime: (place: number) =>
      choose({ times: times.with(place, completeTime(times[place] ?? '')) }),
    addTime: () => choose({ times: [...times, ADDED_TIME] }),
    removeTime: (place: number) => choose({ times: times.toSpliced(place, 1) }),
    isInvalid: saving.result === 'invalid',
    isSaving: saving.running !== null,
    save: () => saving.run(),
  };
}

export type EditedReminder = ReturnType<typeof useReminderEditor>;

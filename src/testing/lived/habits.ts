import { DEFAULT_HABITS, newDayPlan } from '@/store/day-plans';
import { EVERY_DAY } from '@/store/days';
import { supplementRemindersKey } from '@/store/keys';
import type { Change } from '@/store/types';
import type { SupplementReminder } from '@/supplements/reminder-rules';
import type { TestRow } from '@/testing/stores';
import { type LivedDay, type LivedOwner, times } from './days';

const MEDICINES = [
  { name: 'כדור ללחץ דם', times: ['08:00', '20:00'], kind: 'medication' },
  { name: 'ויטמין D', times: ['08:00'], kind: 'supplement' },
  { name: 'ויטמין B12', times: ['08:00'], kind: 'supplement' },
  { name: 'אומגה 3', times: ['13:00'], kind: 'supplement' },
  { name: 'מגנזיום', times: ['22:00'], kind: 'supplement' },
] as const;

const idOf = (index: number, { ownerId }: LivedOwner) => `medicine-${ownerId}-${index}`;

/** Medicines and supplements with their reminders. */
export function medicineCabinet(owner: LivedOwner, since: string): Change[] {
  const reminders = MEDICINES.map(
    ({ times, kind }, index): SupplementReminder => ({
      supplementId: idOf(index, owner),
      enabled: true,
      frequency: 'daily',
      weekdays: [...EVERY_DAY],
      times: [...times],
      kind,
    }),
  );
  return [
    {
      into: 'supplement',
      rows: MEDICINES.map(({ name }, index) => ({
        id: idOf(index, owner),
        ownerId: owner.ownerId,
        name,
        timingKey: 'daily',
        instruction: null,
        reminderTime: null,
        active: 1,
        createdAt: since,
      })),
    },
    {
      into: 'app_meta',
      rows: [
        {
          key: supplementRemindersKey(owner.ownerId),
          value: JSON.stringify(reminders),
          updatedAt: since,
        },
      ],
    },
  ];
}

/** All doses except today's last one. */
export function dosesOf(day: LivedDay, owner: LivedOwner): TestRow<'supplement_log'>[] {
  return MEDICINES.flatMap((medicine, index) =>
    medicine.times
      .filter((time) => day.ago > 0 || time < '22:00')
      .map((time) => ({
        id: `${idOf(index, owner)}-${day.date}-${time}`,
        ownerId: owner.ownerId,
        supplementId: idOf(index, owner),
        date: day.date,
        slot: `reminder:${time}`,
        status: day.chance() < 0.95 ? 'taken' : 'skipped',
        at: day.at(Number(time.slice(0, 2)), Math.floor(day.chance() * 20)),
        revision: 1,
      })),
  );
}

export function drinksOf(day: LivedDay, { ownerId }: LivedOwner): TestRow<'beverage_entry'>[] {
  return times(5 + Math.floor(day.chance() * 4)).map((index) => ({
    id: `drink-${ownerId}-${day.date}-${index}`,
    ownerId,
    date: day.date,
    at: day.at(7 + 2 * index, Math.floor(day.chance() * 60)),
    volumeMl: 200,
    beverageType: 'water',
    revision: 1,
  }));
}

/** Falls from twelve a day to five during the last two months. */
export function cigarettesOf(
  day: LivedDay,
  { ownerId, timeZone: timezone }: LivedOwner,
): TestRow<'cigarette_entry'>[] {
  const count = Math.min(12, 5 + Math.floor(day.ago / 8)) - Math.floor(day.chance() * 3);
  const apart = (13 * 60) / count;
  return times(count).map((index) => {
    const minuteOfDay = 8 * 60 + Math.floor(apart * (index + 0.6 * day.chance()));
    return {
      id: `cigarette-${ownerId}-${day.date}-${index}`,
      ownerId,
      date: day.date,
      at: day.at(0, minuteOfDay),
      minuteOfDay,
      timezone,
    };
  });
}

export function plannedOf(day: LivedDay, { ownerId }: LivedOwner) {
  const plan = newDayPlan(ownerId, day.date, { stepsTarget: 8000, workoutId: null });
  const ticks = DEFAULT_HABITS.filter(() => day.ago > 0 && day.chance() < 0.8).map(
    ({ id: habitId }): TestRow<'habit_log'> => ({
      id: `habit-${ownerId}-${day.date}-${habitId}`,
      ownerId,
      date: day.date,
      habitId,
      done: 1,
      at: day.at(21),
      revision: 1,
    }),
  );
  return { plan, ticks };
}

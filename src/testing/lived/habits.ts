/*
 * Generates what an owner logs by habit: doses, drinks, cigarettes and ticks, along with the
 * medicines and reminders to which the doses refer. Each kind has its own random sequence for the
 * day, so a change to one leaves the others as they are. Drinks and cigarettes divide their part
 * of the day into equal slots and put one entry into each.
 */
import { DEFAULT_HABITS } from '@/store/day-plans';
import { type DateKey, diffDays, EVERY_DAY } from '@/store/days';
import { supplementRemindersKey } from '@/store/keys';
import { DEFAULT_CONTAINERS } from '@/store/settings';
import type { Change } from '@/store/types';
import type { SupplementReminder } from '@/supplements/reminder-rules';
import { type LivedDay, type LivedOwner, times } from './days';

/**
 * The position is part of the medicine's id and of its doses, so a new order would connect stored
 * doses with other medicines.
 */
const MEDICINES = [
  { name: 'כדור נגד אלרגיה', times: ['08:00', '20:00'], kind: 'medication' },
  { name: 'ויטמין D', times: ['08:00'], kind: 'supplement' },
  { name: 'ויטמין B12', times: ['08:00'], kind: 'supplement' },
  { name: 'אומגה 3', times: ['13:00'], kind: 'supplement' },
  { name: 'מגנזיום', times: ['22:00'], kind: 'supplement' },
] as const;

/**
 * Also takes a day, which carries its owner; this way medicines, reminders and doses arrive at the
 * same id.
 */
const idOf = (index: number, { ownerId }: LivedOwner) => `medicine-${ownerId}-${index}`;

/** Medicines and supplements with their reminders. */
export function medicineCabinet(owner: LivedOwner, since: string): Change[] {
  // The reminders are one JSON value for the owner and find their medicine by its id. Weekdays and
  // times are copied, as the constants are read-only.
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

export function dosesOf(day: LivedDay) {
  const random = day.random('doses');
  // One row for each time of each medicine, logged up to 19 minutes after the reminder. Both
  // draws, for the status and for the minute, happen for every dose, so a skipped one doesn't
  // shift those after it.
  return MEDICINES.flatMap((medicine, index) =>
    medicine.times.map((time) => ({
      id: day.id(`${index}-${time}`),
      ownerId: day.ownerId,
      supplementId: idOf(index, day),
      date: day.date,
      slot: `reminder:${time}`,
      status: random() < 0.95 ? 'taken' : 'skipped',
      at: day.at(Number(time.slice(0, 2)), Math.floor(random() * 20)),
      revision: 1,
    })),
  );
}

/** A morning coffee and cups of water, which add up to about the goal. */
export function drinksOf(day: LivedDay, goalMl: number) {
  const random = day.random('drinks');
  const [{ kind, labelKey, volumeMl }] = DEFAULT_CONTAINERS;
  // With a goal of 2,000 ml and a container of 250 ml this is 9 less up to 3, so 6 to 9 drinks.
  // There is at least one, which also keeps the division below valid.
  const count = Math.max(1, Math.round(goalMl / volumeMl + 1 - 3 * random()));
  const apart = (14 * 60) / count;
  // Each drink stays within the first 70 percent of its slot, so they keep their order between
  // 07:15 and 21:15.
  return times(count).map((index) => ({
    id: day.id(`drink-${index}`),
    ownerId: day.ownerId,
    date: day.date,
    at: day.at(7, 15 + Math.floor(apart * (index + 0.7 * random()))),
    volumeMl,
    beverageType: index === 0 ? ('coffee' as const) : ('water' as const),
    containerKind: kind,
    containerLabelKey: labelKey,
    containerVolumeMl: volumeMl,
    source: 'manual',
    revision: 1,
  }));
}

/** Falls from twelve a day to seven in the first weeks. */
export function cigarettesOf(day: LivedDay, since: DateKey) {
  const random = day.random('cigarettes');
  const weeks = diffDays(since, day.date) / 7;
  // On the first day 10 to 12, and after a little more than three weeks 5 to 7. It never reaches
  // zero, by which the next line would divide.
  const count = Math.max(7, Math.round(12 - 1.5 * weeks)) - Math.floor(random() * 3);
  const apart = (13 * 60) / count;
  return times(count).map((index) => {
    // From 08:00 and before 21:00. The same minute gives the instant, counted from midnight.
    const minuteOfDay = 8 * 60 + Math.floor(apart * (index + 0.6 * random()));
    return {
      id: day.id(`cigarette-${index}`),
      ownerId: day.ownerId,
      date: day.date,
      at: day.at(0, minuteOfDay),
      minuteOfDay,
      timezone: day.timeZone,
    };
  });
}

/** On most days the look at the plan in the morning, and the summary in the evening. */
export function ticksOf(day: LivedDay) {
  const random = day.random('habits');
  const hours = [8, 21];
  // The first habit is ticked at 08:05, and the second and any further ones at 21:05. A habit that
  // wasn't done has no row at all.
  return DEFAULT_HABITS.map(({ id: habitId }, index) => ({
    id: day.id(habitId),
    ownerId: day.ownerId,
    date: day.date,
    habitId,
    done: 1 as const,
    at: day.at(hours[index] ?? 21, 5),
    revision: 1,
  })).filter(() => random() < 0.85);
}

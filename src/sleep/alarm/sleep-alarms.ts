import { z } from 'zod';
import { EVERY_DAY, inWeekOrder } from '@/store/days';
import { sleepAlarmsKey } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { ALARM_SOUNDS } from './alarm-sounds';
import { DEFAULT_ALARM, parseTimeOfDay } from './alarm-times';

export const MAX_ALARMS = 8;

/** Sunday is 0. */
export const ALARM_WEEKDAYS = [0, 1, 2, 3, 4];
export const ALARM_WEEKEND = [5, 6];

export const alarmId = z.string().regex(/^[\w-]{1,80}$/);

/** The choices of the editor, and the values that each may have. */
export const alarmChoices = z.object({
  /** The latest time to wake, as it was entered: "07:00" or "7:00". */
  wakeTime: z.string().refine((text) => parseTimeOfDay(text) !== null),
  weekdays: z.array(z.literal(EVERY_DAY)).min(1),
  /** How much earlier the smart alarm may ring. */
  windowMinutes: z.literal([15, 30, 45]),
  sound: z.enum(ALARM_SOUNDS),
});

/** A stored alarm. Choices that no longer exist fall back to the default ones. */
export const sleepAlarm = z.object({
  id: alarmId,
  enabled: z.boolean().catch(DEFAULT_ALARM.enabled),
  wakeTime: alarmChoices.shape.wakeTime,
  weekdays: z.array(z.unknown()).transform(inWeekOrder).pipe(z.array(z.number()).min(1)),
  windowMinutes: alarmChoices.shape.windowMinutes.catch(30),
  sound: alarmChoices.shape.sound.catch('pulse'),
  fadeInSeconds: z.number().min(0).max(120).catch(DEFAULT_ALARM.fadeInSeconds),
});
export type SleepAlarm = z.output<typeof sleepAlarm>;

const sleepAlarms = z.array(z.unknown()).transform((entries) =>
  entries.slice(0, MAX_ALARMS).flatMap((entry) => {
    const { data } = sleepAlarm.safeParse(entry);
    return data ? [data] : [];
  }),
);
const alarmsOf = ownerRecord(sleepAlarmsKey, sleepAlarms);

export const DEFAULT_SLEEP_ALARM: SleepAlarm = sleepAlarm.parse({
  ...DEFAULT_ALARM,
  id: 'default',
  weekdays: EVERY_DAY,
});

/** Without a stored list, `DEFAULT_SLEEP_ALARM` itself, which is off. */
export const getSleepAlarms = async (store: Store, ownerId: string): Promise<SleepAlarm[]> =>
  (await readRecord(store, alarmsOf(ownerId))) ?? [DEFAULT_SLEEP_ALARM];

/** The same, with a change that is still being saved. */
export const latestSleepAlarms = (store: Store, ownerId: string) =>
  withWorkoutOwnerLock(store, ownerId, (store) => getSleepAlarms(store, ownerId));

export async function saveSleepAlarms(
  store: Store,
  ownerId: string,
  alarms: readonly SleepAlarm[],
): Promise<void> {
  const list = sleepAlarms.parse(alarms);
  await changeRecord(store, alarmsOf(ownerId), () => list);
}

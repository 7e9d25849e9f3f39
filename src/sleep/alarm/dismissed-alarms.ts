import { z } from 'zod';
import { dismissedAlarmsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import type { AlarmWindow } from './alarm-times';
import { getSleepAlarms } from './sleep-alarms';

/** What the alarm of a night is called when the saved one it came from is gone. */
export const NIGHT_ALARM_ID = 'active';

/** Nothing older can belong to a night that is still measured. */
const LONGEST_USE_MS = 86_400_000;

/** When each alarm was last turned off, in ms. It outlives the process that heard of it. */
const dismissalsOf = ownerRecord(dismissedAlarmsKey, z.record(z.string(), z.number()));

export async function rememberAlarmDismissal(
  store: Store,
  ownerId: string,
  alarmId: string,
  at = Date.now(),
): Promise<void> {
  await changeRecord(store, dismissalsOf(ownerId), (known) => {
    const recent = Object.entries(known ?? {}).filter(([, time]) => time > at - LONGEST_USE_MS);
    return { ...Object.fromEntries(recent), [alarmId]: at };
  });
}

/**
 * Whether somebody turned the night's alarm off since its window began. Several alarms may ring at
 * that time, and any of them stands for it.
 */
export async function wasAlarmDismissed(
  store: Store,
  ownerId: string,
  alarm: { wakeTime: string },
  { earliestT }: AlarmWindow,
): Promise<boolean> {
  const dismissals = (await readRecord(store, dismissalsOf(ownerId))) ?? {};
  const alarms = await getSleepAlarms(store, ownerId);
  const atThatTime = alarms.filter(({ wakeTime }) => wakeTime === alarm.wakeTime);
  const ids = [NIGHT_ALARM_ID, ...atThatTime.map(({ id }) => id)];
  return ids.some((id) => (dismissals[id] ?? 0) >= earliestT);
}

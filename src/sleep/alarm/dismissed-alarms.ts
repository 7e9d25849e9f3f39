import { z } from 'zod';
import { dismissedAlarmsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { loadNightModule } from '../night-module';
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

/** What the phone knows by itself: the application may have been dead when somebody turned it off. */
async function dismissalsOnPhone(ownerId: string): Promise<Record<string, number>> {
  const module = await loadNightModule();
  return (await module?.dismissedAlarmsAsync(ownerId).catch(() => undefined)) ?? {};
}

/**
 * When somebody last turned the night's alarm off, in ms; null when not since then. Several alarms
 * may ring at its time, and any of them stands for it; so does the one it was, at another time now.
 */
export async function alarmDismissedAt(
  store: Store,
  ownerId: string,
  alarm: { id: string; wakeTime: string },
  since: number,
): Promise<number | null> {
  const [remembered, onPhone, alarms] = await Promise.all([
    readRecord(store, dismissalsOf(ownerId)),
    dismissalsOnPhone(ownerId),
    getSleepAlarms(store, ownerId),
  ]);
  const atThatTime = alarms.filter(({ wakeTime }) => wakeTime === alarm.wakeTime);
  const ids = [NIGHT_ALARM_ID, alarm.id, ...atThatTime.map(({ id }) => id)];
  const latest = Math.max(...ids.map((id) => Math.max(remembered?.[id] ?? 0, onPhone[id] ?? 0)));
  return latest >= since ? latest : null;
}

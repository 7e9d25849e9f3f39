import { z } from 'zod';
import { logFailure } from '@/platform/log-failure';
import { DAY_MS } from '@/platform/time-units';
import { dismissedAlarmsKey } from '@/store/keys';
import { changeRecord, ownerRecord, readRecord } from '@/store/records';
import type { Store } from '@/store/types';
import { loadNightModule } from '../night-module';
import { getSleepAlarms } from './sleep-alarms';

/** An older dismissal can't belong to a night that is still measured. */
const MAX_AGE_MS = DAY_MS;

/** When each alarm was last dismissed, in ms, by its id. */
const dismissalsOf = ownerRecord(dismissedAlarmsKey, z.record(z.string(), z.number()));

export async function rememberAlarmDismissal(
  store: Store,
  ownerId: string,
  alarmId: string,
  at = Date.now(),
): Promise<void> {
  await changeRecord(store, dismissalsOf(ownerId), (known) => {
    const recent = Object.entries(known ?? {}).filter(([, time]) => time > at - MAX_AGE_MS);
    return { ...Object.fromEntries(recent), [alarmId]: at };
  });
}

/** The native module's own list, which includes dismissals while the application could not run. */
async function dismissalsOnPhone(ownerId: string): Promise<Record<string, number>> {
  const module = await loadNightModule();
  const dismissals = module?.dismissedAlarmsAsync(ownerId);
  return (await dismissals?.catch(logFailure('reading the dismissed alarms'))) ?? {};
}

/**
 * When the night's alarm was last dismissed, in ms; null if not after `since`. Dismissing any saved
 * alarm of the same time counts, and so does the night's own one if its time was changed since.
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
  const ids = [alarm.id, ...atThatTime.map(({ id }) => id)];
  const latest = Math.max(...ids.map((id) => Math.max(remembered?.[id] ?? 0, onPhone[id] ?? 0)));
  return latest >= since ? latest : null;
}

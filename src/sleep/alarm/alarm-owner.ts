import { oneAtATime } from '@/platform/in-turn';
import { createLatestTask } from '@/platform/latest-task';
import { logFailure } from '@/platform/log-failure';
import { isAlarmNotification } from '@/platform/night-module/alarm-ids';
import { notifications } from '@/platform/notifications';
import type { NotificationData } from '@/platform/notifications/types';
import { loadNightModule } from '../night-module';
import type { AlarmDeliveryStatus } from './alarm-delivery';
import type { AlarmSound } from './alarm-sounds';

const inTurn = oneAtATime();
const owners = createLatestTask();

/** The owner whose alarms ring, and the signal that ends all work for them. */
let alarmOwner: string | null = null;
let ownerSignal = owners.start();

export const isAlarmOwner = (ownerId: string) => ownerId === alarmOwner;

/** Aborted as soon as the alarms of this owner may not ring. Without an owner, of whoever has alarms. */
export const alarmSignal = (ownerId = alarmOwner): AbortSignal =>
  ownerId === alarmOwner ? ownerSignal : AbortSignal.abort();

/** The sound of each planned alarm, by its id. A snooze without a sound of its own uses it. */
export const plannedSounds = new Map<string, AlarmSound>();

/**
 * Runs one piece of work at a time. Never rejects: a failure becomes a status. What the work still plans
 * after a change of owner is removed by that change, which waits for its turn.
 */
export async function withDeliveryStatus(
  signal: AbortSignal,
  work: () => Promise<AlarmDeliveryStatus>,
): Promise<AlarmDeliveryStatus> {
  const status = await inTurn(async () => {
    signal.throwIfAborted();
    return work();
  }).catch(logFailure('scheduling the alarms'));
  return signal.aborted ? 'stale-owner' : (status ?? 'failed');
}

/** Lets only this owner's alarms ring: removes the planned and the shown ones of every other owner. */
export function setSleepAlarmNotificationOwner(ownerId: string | null): Promise<void> {
  if (ownerId !== alarmOwner) {
    alarmOwner = ownerId;
    ownerSignal = owners.start();
    plannedSounds.clear();
  }
  const signal = ownerSignal;
  const handOver = async () => {
    const module = await loadNightModule();
    signal.throwIfAborted();
    await module?.setAlarmOwnerAsync(ownerId).catch(logFailure('setting the owner of the alarms'));
    const isOthers = ({ id, data }: { id: string; data: NotificationData }) =>
      isAlarmNotification(id) && data.ownerId !== ownerId;
    for (const { id } of (await notifications.scheduled()).filter(isOthers)) {
      signal.throwIfAborted();
      await notifications.cancel(id);
    }
    for (const { id } of (await notifications.presented()).filter(isOthers)) {
      signal.throwIfAborted();
      await notifications.dismiss(id);
    }
  };
  return inTurn(handOver).catch(logFailure('removing the alarms of the previous owner'));
}

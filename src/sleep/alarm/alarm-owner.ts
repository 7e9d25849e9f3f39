import { oneAtATime } from '@/platform/in-turn';
import { isAlarmNotification } from '@/platform/night-module/alarm-notifications';
import { requireNotifications } from '@/platform/notifications/load';
import type { NotificationData } from '@/platform/notifications/types';
import { loadNightModule } from '../night-module';
import type { AlarmDeliveryStatus } from './alarm-delivery';
import type { AlarmSound } from './alarm-sounds';

const inTurn = oneAtATime();

/** Whose alarms ring. Everything that was begun for another owner stops. */
let alarmOwner: string | null = null;

export const isAlarmOwner = (ownerId: string) => ownerId === alarmOwner;

/** The sound of each planned alarm, for a snooze that does not name one. */
export const alarmSounds = new Map<string, AlarmSound>();

class StaleOwnerError extends Error {}

/** Waits for one step after the other, as long as the alarms belong to the owner. */
export const stepsFor =
  (isCurrent: () => boolean) =>
  async <Result>(step: Promise<Result>): Promise<Result> => {
    const result = await step;
    if (!isCurrent()) throw new StaleOwnerError();
    return result;
  };

/** The status of work that takes its turn, whatever becomes of it. */
export function withDeliveryStatus(
  isCurrent: () => boolean,
  work: (step: ReturnType<typeof stepsFor>) => Promise<AlarmDeliveryStatus>,
): Promise<AlarmDeliveryStatus> {
  return inTurn(async () => (isCurrent() ? work(stepsFor(isCurrent)) : 'stale-owner')).catch(
    (error) => (error instanceof StaleOwnerError ? 'stale-owner' : 'failed'),
  );
}

/** From now on only this owner's alarms ring; whatever is planned or shown for another one goes. */
export function setSleepAlarmNotificationOwner(ownerId: string | null): Promise<void> {
  if (ownerId !== alarmOwner) alarmSounds.clear();
  alarmOwner = ownerId;
  const isCurrent = () => alarmOwner === ownerId;
  const handOver = async () => {
    if (!isCurrent()) return;
    const module = await loadNightModule();
    if (!isCurrent()) return;
    await module?.setAlarmOwnerAsync(ownerId).catch(() => undefined);
    const notifications = await requireNotifications();
    const isOthers = ({ id, data }: { id: string; data: NotificationData }) =>
      isAlarmNotification(id) && data.ownerId !== ownerId;
    for (const { id } of (await notifications.scheduled()).filter(isOthers)) {
      if (isCurrent()) await notifications.cancel(id);
    }
    for (const { id } of (await notifications.presented()).filter(isOthers)) {
      if (isCurrent()) await notifications.dismiss(id);
    }
  };
  return inTurn(handOver).catch(() => undefined);
}

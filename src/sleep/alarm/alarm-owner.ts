import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';
import { isAlarmNotification } from '@/platform/night-module/alarm-ids';
import { requireNotifications } from '@/platform/notifications/load';
import type { NotificationData } from '@/platform/notifications/types';
import { loadNightModule } from '../night-module';
import type { AlarmDeliveryStatus } from './alarm-delivery';
import type { AlarmSound } from './alarm-sounds';

const inTurn = oneAtATime();

/** The owner whose alarms ring. Work for another owner stops at its next step. */
let alarmOwner: string | null = null;

export const isAlarmOwner = (ownerId: string) => ownerId === alarmOwner;

/** The sound of each planned alarm, by its id. A snooze without a sound of its own uses it. */
export const plannedSounds = new Map<string, AlarmSound>();

class StaleOwnerError extends Error {
  /** Superseded work is no failure, and `logFailure` doesn't log an AbortError. */
  override name = 'AbortError';
}

/** Returns a function that awaits a step and throws if the alarms' owner changed meanwhile. */
export const ownerGuard =
  (isCurrent: () => boolean) =>
  async <Result>(step: Promise<Result>): Promise<Result> => {
    const result = await step;
    if (!isCurrent()) throw new StaleOwnerError();
    return result;
  };

/** Runs one piece of work at a time. Never rejects: a failure becomes a status. */
export function withDeliveryStatus(
  isCurrent: () => boolean,
  work: (step: ReturnType<typeof ownerGuard>) => Promise<AlarmDeliveryStatus>,
): Promise<AlarmDeliveryStatus> {
  return inTurn(async () => (isCurrent() ? work(ownerGuard(isCurrent)) : 'stale-owner')).catch(
    (error) => {
      if (error instanceof StaleOwnerError) return 'stale-owner';
      logFailure('scheduling the alarms')(error);
      return 'failed';
    },
  );
}

/** Lets only this owner's alarms ring: removes the planned and the shown ones of every other owner. */
export function setSleepAlarmNotificationOwner(ownerId: string | null): Promise<void> {
  if (ownerId !== alarmOwner) plannedSounds.clear();
  alarmOwner = ownerId;
  const isCurrent = () => alarmOwner === ownerId;
  const handOver = async () => {
    if (!isCurrent()) return;
    const module = await loadNightModule();
    if (!isCurrent()) return;
    await module?.setAlarmOwnerAsync(ownerId).catch(logFailure('setting the owner of the alarms'));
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
  return inTurn(handOver).catch(logFailure('removing the alarms of the previous owner'));
}

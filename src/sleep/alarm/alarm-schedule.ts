import { oneAtATime } from '@/platform/in-turn';
import {
  isAlarmNotification,
  isAlarmTest,
  isWeeklyAlarm,
  snoozeNotificationId,
} from '@/platform/night-module/alarm-notifications';
import { loadNotifications } from '@/platform/notifications/load';
import type { Notifications } from '@/platform/notifications/types';
import type { Store } from '@/store/types';
import type { AlarmSound } from '../alarm-sounds';
import { loadNativeSleep } from '../native-sleep';
import { type AlarmDeliveryStatus, checkAlarmDelivery } from './alarm-delivery';
import {
  prepareAlarms,
  snoozeNotification,
  testNotification,
  weeklyNotifications,
} from './alarm-notification';
import { getSleepAlarms, type SleepAlarm } from './sleep-alarms';

const inTurn = oneAtATime();

/** Whose alarms ring. Everything that was begun for another owner stops. */
let alarmOwner: string | null = null;

/** The sound of each planned alarm, for a snooze that does not name one. */
const sounds = new Map<string, AlarmSound>();

class StaleOwnerError extends Error {}

/** Waits for one step after the other, as long as the alarms belong to the owner. */
const stepsFor =
  (isCurrent: () => boolean) =>
  async <Result>(step: Promise<Result>): Promise<Result> => {
    const result = await step;
    if (!isCurrent()) throw new StaleOwnerError();
    return result;
  };

async function service(): Promise<Notifications> {
  const loaded = await loadNotifications();
  if (!loaded) throw new Error('This build has no notifications');
  return loaded;
}

/** The status of work that takes its turn, whatever becomes of it. */
function delivering(
  isCurrent: () => boolean,
  work: (step: ReturnType<typeof stepsFor>) => Promise<AlarmDeliveryStatus>,
): Promise<AlarmDeliveryStatus> {
  return inTurn(async () => (isCurrent() ? work(stepsFor(isCurrent)) : 'stale-owner')).catch(
    (error) => (error instanceof StaleOwnerError ? 'stale-owner' : 'failed'),
  );
}

const idsOf = (entries: readonly { id: string }[], isMeant: (id: string) => boolean) =>
  entries.map(({ id }) => id).filter(isMeant);

/** From now on only this owner's alarms ring; whatever is planned or shown for another one goes. */
export function setSleepAlarmNotificationOwner(ownerId: string | null): Promise<void> {
  if (ownerId !== alarmOwner) sounds.clear();
  alarmOwner = ownerId;
  const isCurrent = () => alarmOwner === ownerId;
  const handOver = async () => {
    if (!isCurrent()) return;
    const module = await loadNativeSleep();
    await module?.setAlarmOwnerAsync?.(ownerId).catch(() => undefined);
    const notifications = await service();
    const isOthers = ({ id, data }: { id: string; data: Record<string, unknown> }) =>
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

/** Plans the stored alarms again, as after a restart or a change of the clock. */
export async function restoreSleepAlarmNotifications(
  store: Store,
  ownerId: string,
  isCurrent = () => true,
): Promise<AlarmDeliveryStatus> {
  if (!isCurrent()) return 'stale-owner';
  await setSleepAlarmNotificationOwner(ownerId);
  if (!isCurrent()) return 'stale-owner';
  const alarms = await getSleepAlarms(store, ownerId);
  return isCurrent() ? syncSleepAlarmNotifications(alarms, ownerId) : 'stale-owner';
}

/** Plans these alarms and no others. Without an owner only an empty list is accepted. */
export async function syncSleepAlarmNotifications(
  alarms: readonly SleepAlarm[],
  ownerId?: string,
): Promise<AlarmDeliveryStatus> {
  const isCurrent = () => (ownerId ? ownerId === alarmOwner : alarms.length === 0);
  if (!isCurrent()) return 'stale-owner';
  return delivering(isCurrent, async (step) => {
    const notifications = await step(service());
    const enabled = ownerId ? alarms.filter((alarm) => alarm.enabled) : [];
    const isAllowed = enabled.length > 0 && (await step(notifications.readPermission())).granted;
    const wanted = isAllowed ? enabled : [];
    const wantedSounds = new Set(wanted.map(({ sound }) => sound));
    if (isAllowed) await step(prepareAlarms(notifications, wantedSounds));

    const planned = new Set<string>();
    for (const alarm of wanted) {
      sounds.set(alarm.id, alarm.sound);
      for (const notification of weeklyNotifications(ownerId ?? '', alarm)) {
        await step(notifications.schedule(notification));
        planned.add(notification.id);
      }
    }
    const isOver = (id: string) => isWeeklyAlarm(id) && !planned.has(id);
    for (const id of idsOf(await step(notifications.scheduled()), isOver)) {
      await step(notifications.cancel(id));
    }

    if (ownerId) {
      const module = await step(loadNativeSleep());
      const ids = [...new Set(enabled.map(({ id }) => id))];
      await step(module?.reconcileWakeAlarmsAsync?.(ownerId, ids) ?? Promise.resolve());
    }
    if (enabled.length === 0) return 'scheduled';
    return isAllowed ? checkAlarmDelivery(notifications, wantedSounds) : 'no-permission';
  });
}

/** Rings again in ten minutes, also when the application is gone by then. */
export async function scheduleSleepAlarmSnooze(
  alarmId: string,
  ownerId: string,
  sound: string = sounds.get(alarmId) ?? 'pulse',
): Promise<boolean> {
  const isCurrent = () => ownerId === alarmOwner;
  if (!isCurrent()) return false;
  const step = stepsFor(isCurrent);
  try {
    const notifications = await step(service());
    if (!(await step(notifications.readPermission())).granted) return false;
    await step(prepareAlarms(notifications, [sound]));
    // An entry with the same id is replaced, so that there is one snooze at a time.
    await notifications.schedule(snoozeNotification({ ownerId, alarmId, sound }));
    return true;
  } catch {
    return false;
  }
}

/** Rings once in ten seconds, time enough to lock the screen. */
export function scheduleSleepAlarmTest(
  sound: string,
  ownerId: string,
): Promise<AlarmDeliveryStatus> {
  const isCurrent = () => ownerId === alarmOwner;
  return delivering(isCurrent, async (step) => {
    const notifications = await step(service());
    if (!(await step(notifications.readPermission())).granted) return 'no-permission';
    await step(prepareAlarms(notifications, [sound]));
    for (const id of idsOf(await step(notifications.scheduled()), isAlarmTest)) {
      await step(notifications.cancel(id));
    }
    await step(notifications.schedule(testNotification(ownerId, sound)));
    return checkAlarmDelivery(notifications, [sound]);
  });
}

const LONGEST_DELAY_MS = 3_600_000;

/** Somebody was woken already: the alarm that is planned for `wakeAt`, in ms, stays silent. */
export async function acknowledgeSleepAlarmOccurrence(
  alarmId: string,
  ownerId: string,
  wakeAt: number,
): Promise<void> {
  if (ownerId !== alarmOwner) return;
  const silence = async () => {
    const module = await loadNativeSleep();
    await module?.suppressAlarmOccurrenceAsync?.(ownerId, alarmId, wakeAt + LONGEST_DELAY_MS);
  };
  const clear = async () => {
    const notifications = await service();
    await notifications.cancel(snoozeNotificationId(alarmId));
    for (const { id, data } of await notifications.presented()) {
      const isTheirs = data.ownerId === ownerId && data.alarmId === alarmId;
      if (isAlarmNotification(id) && isTheirs) await notifications.dismiss(id);
    }
  };
  await Promise.allSettled([silence(), clear()]);
}

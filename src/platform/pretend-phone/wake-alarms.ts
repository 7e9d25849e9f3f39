import {
  ALARM_ACTION,
  ALARM_CATEGORY_ID,
  ALARM_DISMISS_ACTION_ID,
  ALARM_SNOOZE_ACTION_ID,
  alarmNotificationId,
  isAlarmNotification,
  SNOOZE_SECONDS,
  snoozeNotificationId,
} from '../night-module/alarm-notifications';
import type { NightModule } from '../night-module/types';
import type { NotificationAnswer } from '../notifications/types';
import { alarmOf, alarms, changeAlarms, isAlarm, ringing, startRing, volumeOf } from './alarm-ring';
import { keepTime, present } from './notifications/delivery';
import { change, read, withEntry, without } from './notifications/state';

/** Unlike the application's own, this entry cannot be taken away by the application. */
const entryOf = (alarmId: string) => `wake-alarm-${alarmId}`;

function stop(ownerId: string, alarmId: string) {
  if (isAlarm(ownerId, alarmId)(alarms().ring?.alarm)) changeAlarms({ ring: null });
  change({ presented: without(read().presented, entryOf(alarmId)) });
}

/** Does what a button of an alarm says, whether or not the application can, and tells it so. */
export function carryOut(answer: NotificationAnswer): NotificationAnswer {
  const { actionId, notificationId, data } = answer;
  const alarm = alarmOf(data);
  const isOurs = [ALARM_SNOOZE_ACTION_ID, ALARM_DISMISS_ACTION_ID].includes(actionId);
  if (!alarm || !isOurs || alarm.ownerId !== alarms().ownerId) return answer;

  const content = read().presented.find(({ id }) => id === notificationId)?.content;
  stop(alarm.ownerId, alarm.alarmId);
  change({ presented: without(read().presented, notificationId) });
  if (actionId === ALARM_SNOOZE_ACTION_ID && content) {
    const id = snoozeNotificationId(alarm.alarmId);
    const dueAt = Date.now() + SNOOZE_SECONDS * 1000;
    change({ scheduled: withEntry(read().scheduled, { id, content, dueAt, repeats: null }) });
    keepTime();
  }
  return {
    ...answer,
    notificationId: isAlarmNotification(notificationId)
      ? notificationId
      : alarmNotificationId(alarm.alarmId),
    data: { ...data, ovraNativeActionHandled: true },
  };
}

export const wakeAlarms = {
  getAlarmOwnerAsync: async () => alarms().ownerId,
  async setAlarmOwnerAsync(ownerId) {
    const { ring } = alarms();
    if (ring?.alarm && ring.alarm.ownerId !== ownerId) {
      stop(ring.alarm.ownerId, ring.alarm.alarmId);
    }
    changeAlarms({ ownerId });
  },
  async reconcileWakeAlarmsAsync(ownerId, alarmIds) {
    changeAlarms({ enabled: { ...alarms().enabled, [ownerId]: [...alarmIds] } });
  },
  async suppressAlarmOccurrenceAsync(ownerId, alarmId, until) {
    const isSame = isAlarm(ownerId, alarmId);
    const others = alarms().silent.filter((one) => !isSame(one) && one.until > Date.now());
    changeAlarms({ silent: [...others, { ownerId, alarmId, until }] });
  },
  async playWakeAlarmAsync(
    sound,
    playbackId,
    volume,
    ownerId,
    alarmId,
    title,
    body,
    fadeInSeconds,
  ) {
    if (ownerId !== alarms().ownerId) return false;
    const id = entryOf(alarmId);
    const content = {
      title,
      body,
      channelId: 'ovra-wake-alarm',
      categoryId: ALARM_CATEGORY_ID,
      data: { ovraAction: ALARM_ACTION, ownerId, alarmId, alarmSound: sound },
      sticky: true,
      staysAfterTap: true,
    };
    // No rule of the application's keeps it from the tray.
    const isShown = present({ id, content, deliveredAt: Date.now() }, false);
    startRing({
      playbackId,
      sound,
      volume,
      fadeInSeconds,
      alarm: { ownerId, alarmId },
      entryId: isShown ? id : null,
    });
    return true;
  },
  async playAlarmSoundAsync(sound, playbackId, volume) {
    startRing({ playbackId, sound, volume });
    return true;
  },
  async setAlarmSoundVolumeAsync(playbackId, volume) {
    const { ring } = alarms();
    if (ring?.playbackId === playbackId) {
      changeAlarms({ ring: { ...ring, volume, since: Date.now() } });
    }
  },
  async stopAlarmSoundAsync(playbackId) {
    const { ring } = alarms();
    if (ring?.playbackId !== playbackId) return;
    if (ring.alarm) stop(ring.alarm.ownerId, ring.alarm.alarmId);
    else changeAlarms({ ring: null });
  },
  stopWakeAlarmAsync: async (ownerId, alarmId) => stop(ownerId, alarmId),
  alarmVolumeAsync: async () => ({ volume: alarms().volume }),
  async forgetOwnerAsync(ownerId) {
    const { [ownerId]: _, ...enabled } = alarms().enabled;
    changeAlarms({ enabled, silent: alarms().silent.filter((one) => one.ownerId !== ownerId) });
  },
} satisfies NightModule;

/** What the person hears of the phone's alarms, and how loud they may be. */
export const alarmSound = {
  ringing: () => {
    const ring = ringing();
    if (!ring) return null;
    return { sound: ring.sound, alarmId: ring.alarm?.alarmId ?? null, volume: volumeOf(ring) };
  },
  volume: () => alarms().volume,
  setVolume: (volume: number) => changeAlarms({ volume }),
};

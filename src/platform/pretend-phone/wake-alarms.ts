/*
 * Rings alarms ahead of their schedule, and ends them by a call or a notification button. Two
 * states are kept in step: `alarms()` has the owner, the current ring, the last early ring and the
 * suppressions, while `read()` has the scheduled and presented notifications. An early ring leaves
 * the scheduled alarm in place, and `endAlarm` then suppresses the scheduled ring it stands for.
 * `setAlarmOwnerAsync` has to come first, since early rings and buttons have no effect here for
 * another owner.
 */
import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import {
  ALARM_ACTION,
  ALARM_CATEGORY_ID,
  ALARM_DISMISS_ACTION_ID,
  ALARM_SNOOZE_ACTION_ID,
  alarmNotificationId,
  isAlarmNotification,
  isWeeklyAlarm,
  SNOOZE_SECONDS,
  snoozeNotificationId,
} from '../night-module/alarm-ids';
import type { NightModule } from '../night-module/types';
import type { NotificationAnswer } from '../notifications/types';
import {
  alarmOf,
  alarms,
  changeAlarms,
  earlyEntryOf,
  isAlarm,
  ringing,
  ringsEarly,
  startRing,
  volumeOf,
} from './alarm-ring';
import { deliverDue, present } from './notifications/delivery';
import { change, read, withEntry, without } from './notifications/state';

/** The longest time by which a smart alarm may ring early. */
const MAX_WINDOW_MS = 45 * MINUTE_MS;

/**
 * The sound stops only if it belongs to this alarm, but the entry of its early ring goes in either
 * case.
 */
function stop(ownerId: string, alarmId: string) {
  if (isAlarm(ownerId, alarmId)(alarms().ring?.alarm)) changeAlarms({ ring: null });
  change({ presented: without(read().presented, earlyEntryOf(alarmId)) });
}

function suppress(ownerId: string, alarmId: string, until: number) {
  const isSame = isAlarm(ownerId, alarmId);
  // Keeps one suppression per alarm, and drops those that have expired.
  const others = alarms().silent.filter((one) => !isSame(one) && one.until > Date.now());
  changeAlarms({ silent: [...others, { ownerId, alarmId, until }] });
}

/** Stops the alarm, and suppresses what is scheduled for it later this morning. */
function endAlarm(ownerId: string, alarmId: string, isDismissed = false) {
  stop(ownerId, alarmId);
  const { early } = alarms();
  const rangEarlyAt = early && isAlarm(ownerId, alarmId)(early) ? early.at : 0;
  // A dismissal covers the 45 minutes after the early ring: one at 06:40 reaches to 07:25, and so
  // includes an alarm at 07:00. Without an early ring the limit lies in 1970, and nothing
  // scheduled is suppressed. A snooze or a stop covers only what is due before a snooze would end.
  const last = isDismissed ? rangEarlyAt + MAX_WINDOW_MS : Date.now() + SNOOZE_SECONDS * 1000;
  for (const { id, content, dueAt } of read().scheduled) {
    const isSame = isAlarm(ownerId, alarmId)(alarmOf(content.data));
    // An alarm due at 07:00 is suppressed until 08:00, which leaves the next day's ring alone.
    if (isSame && isWeeklyAlarm(id) && dueAt <= last) suppress(ownerId, alarmId, dueAt + HOUR_MS);
  }
}

/**
 * Handles the buttons of an alarm, also while the application is closed. The returned answer tells the
 * application that this was done.
 */
export function handleAlarmButton(answer: NotificationAnswer): NotificationAnswer {
  const { actionId, notificationId, data } = answer;
  const alarm = alarmOf(data);
  const isOurs = [ALARM_SNOOZE_ACTION_ID, ALARM_DISMISS_ACTION_ID].includes(actionId);
  // Other answers pass through unchanged, without the flag for a handled one.
  if (!alarm || !isOurs || alarm.ownerId !== alarms().ownerId) return answer;

  const { ownerId, alarmId } = alarm;
  // Has to be read before `endAlarm`, which removes the early ring's entry and with it the content
  // for a snooze.
  const content = read().presented.find(({ id }) => id === notificationId)?.content;
  endAlarm(ownerId, alarmId, actionId === ALARM_DISMISS_ACTION_ID);
  change({ presented: without(read().presented, notificationId) });
  if (actionId === ALARM_DISMISS_ACTION_ID) {
    // A new dismissal replaces the alarm's previous one, so `dismissedAlarmsAsync` returns the
    // latest time.
    const others = alarms().dismissed.filter((one) => !isAlarm(ownerId, alarmId)(one));
    changeAlarms({ dismissed: [...others, { ownerId, alarmId, at: Date.now() }] });
  }
  // A notification that is no longer presented has no content to show again, so its alarm ends
  // without a snooze.
  if (actionId === ALARM_SNOOZE_ACTION_ID && content) {
    const id = snoozeNotificationId(alarm.alarmId);
    const dueAt = Date.now() + SNOOZE_SECONDS * 1000;
    change({ scheduled: withEntry(read().scheduled, { id, content, dueAt, repeats: null }) });
    deliverDue();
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
    // Another owner's alarm must not go on ringing after the change. A sound without an alarm has
    // no owner, and plays on.
    if (ring?.alarm && ring.alarm.ownerId !== ownerId) {
      stop(ring.alarm.ownerId, ring.alarm.alarmId);
    }
    changeAlarms({ ownerId });
  },
  async reconcileWakeAlarmsAsync(ownerId, alarmIds) {
    changeAlarms({ enabled: { ...alarms().enabled, [ownerId]: [...alarmIds] } });
  },
  async suppressAlarmOccurrenceAsync(ownerId, alarmId, until) {
    // While it rings early, the scheduled alarm stays as a safeguard in case the application dies.
    if (!ringsEarly(ownerId, alarmId)) suppress(ownerId, alarmId, until);
  },
  async dismissedAlarmsAsync(ownerId) {
    const theirs = alarms().dismissed.filter((one) => one.ownerId === ownerId);
    return Object.fromEntries(theirs.map(({ alarmId, at }) => [alarmId, at]));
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
    // Kept after the ring has ended, because a dismissal measures its 45 minutes from this time.
    changeAlarms({ early: { ownerId, alarmId, at: Date.now() } });
    const id = earlyEntryOf(alarmId);
    // Replaces the notification of an alarm that is ringing already.
    const isSame = isAlarm(ownerId, alarmId);
    const others = read().presented.filter(({ content }) => !isSame(alarmOf(content.data)));
    change({ presented: others });
    // The owner and the alarm in `data` let the buttons and later rings recognize this
    // notification.
    const content = {
      title,
      body,
      channelId: 'ovra-wake-alarm',
      categoryId: ALARM_CATEGORY_ID,
      data: { ovraAction: ALARM_ACTION, ownerId, alarmId, alarmSound: sound },
      sticky: true,
      staysAfterTap: true,
    };
    // `false`: the application's foreground rules don't apply to the module's own notification.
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
    // The id of an earlier playback is ignored, so a late call cannot change a newer ring.
    if (ring?.playbackId === playbackId) {
      changeAlarms({ ring: { ...ring, volume, since: Date.now() } });
    }
  },
  async stopAlarmSoundAsync(playbackId) {
    const { ring } = alarms();
    if (ring?.playbackId !== playbackId) return;
    // An alarm also has a notification to remove. Its scheduled ring is not suppressed here,
    // unlike in `stopWakeAlarmAsync`.
    if (ring.alarm) stop(ring.alarm.ownerId, ring.alarm.alarmId);
    else changeAlarms({ ring: null });
  },
  // Suppresses as a snooze does, but schedules no new ring and records no dismissal.
  stopWakeAlarmAsync: async (ownerId, alarmId) => endAlarm(ownerId, alarmId),
  alarmVolumeAsync: async () => ({ volume: alarms().volume }),
  async forgetOwnerAsync(ownerId) {
    // Takes this owner's list out and keeps those of the others.
    const { [ownerId]: _, ...enabled } = alarms().enabled;
    const isOthers = (one: { ownerId: string }) => one.ownerId !== ownerId;
    const { silent, dismissed, ownerId: owner } = alarms();
    changeAlarms({
      ownerId: owner === ownerId ? null : owner,
      enabled,
      silent: silent.filter(isOthers),
      dismissed: dismissed.filter(isOthers),
      early: null,
    });
  },
} satisfies Partial<NightModule>;

/** The ringing alarm, and the phone's alarm volume. */
export const alarmSound = {
  ringing: () => {
    const ring = ringing();
    if (!ring) return null;
    return { sound: ring.sound, alarmId: ring.alarm?.alarmId ?? null, volume: volumeOf(ring) };
  },
  volume: () => alarms().volume,
  setVolume: (volume: number) => changeAlarms({ volume }),
};

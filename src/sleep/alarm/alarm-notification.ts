/*
 * Builds the notifications that ring for an alarm, and prepares the buttons and channels that the
 * phone needs to show them. Weekly, snooze and test notifications pass through one builder, which
 * gets a different id, text and trigger from each. Nothing is scheduled here: the callers run
 * `prepareAlarms` with the alarm's sound first, and then hand over the requests. Both steps derive
 * the channel from the sound alone, so they arrive at the same id.
 */
import { he } from '@/i18n/he';
import {
  ALARM_ACTION,
  ALARM_CATEGORY_ID,
  ALARM_DISMISS_ACTION_ID,
  ALARM_SNOOZE_ACTION_ID,
  alarmNotificationId,
  SNOOZE_SECONDS,
  snoozeNotificationId,
} from '@/platform/night-module/alarm-ids';
import { notifications } from '@/platform/notifications';
import type { NotificationRequest, Trigger } from '@/platform/notifications/types';
import { resolveAlarmSound } from './alarm-sounds';
import { parseTimeOfDay } from './alarm-times';
import type { SleepAlarm } from './sleep-alarms';

const ALARM_TEST_DELAY_SECONDS = 10;

/** Android never changes the sound of an existing channel, so each sound has a channel of its own. */
export const sleepAlarmChannel = (sound: string) =>
  alarmNotificationId(`v3-${resolveAlarmSound(sound)}`);
const sleepAlarmSoundFile = (sound: string) => `ovra_alarm_${resolveAlarmSound(sound)}.wav`;

/** Creates the buttons and the sounds' channels. An alarm without its channel is not shown. */
export async function prepareAlarms(sounds: Iterable<string>) {
  await notifications.setCategory(ALARM_CATEGORY_ID, [
    { id: ALARM_SNOOZE_ACTION_ID, title: he.sleep.alarmSnoozeTen, opensApp: false },
    { id: ALARM_DISMISS_ACTION_ID, title: he.sleep.alarmDismiss, opensApp: false },
  ]);
  for (const sound of sounds) {
    await notifications.setChannel({
      id: sleepAlarmChannel(sound),
      name: he.sleep.alarmTitle,
      importance: 'high',
      sound: sleepAlarmSoundFile(sound),
      playsAsAlarm: true,
      vibrationPattern: [0, 500, 250, 500, 250, 500],
    });
  }
}

type Alarm = { ownerId: string; alarmId: string; sound: string };

function request(
  id: string,
  body: string,
  trigger: Trigger,
  { ownerId, alarmId, sound }: Alarm,
): NotificationRequest {
  const channelId = sleepAlarmChannel(sound);
  // The data has to carry the owner: a change of owner removes each alarm notification whose
  // `ownerId` differs from the new one, and `stopShownAlarms` finds its notifications by it.
  return {
    id,
    content: {
      title: he.sleep.alarmRinging,
      body,
      channelId,
      categoryId: ALARM_CATEGORY_ID,
      priority: 'high',
      // A tap would silence the alarm.
      staysAfterTap: true,
      data: {
        ovraAction: ALARM_ACTION,
        ownerId,
        alarmId,
        alarmSound: sound,
        ovraAlarmChannel: channelId,
      },
    },
    trigger,
    punctual: true,
  };
}

/** One notification for each weekday of the alarm. */
export function weeklyNotifications(ownerId: string, alarm: SleepAlarm): NotificationRequest[] {
  // An unreadable wake time gives no notifications, so `syncSleepAlarmNotifications` cancels those
  // planned for this alarm before.
  const minutes = parseTimeOfDay(alarm.wakeTime);
  if (minutes === null) return [];
  // For example, 07:30 is 450 minutes, which gives hour 7 and minute 30.
  const time = { hour: Math.floor(minutes / 60), minute: minutes % 60 };
  // The id depends on alarm and day only, so planning again replaces an entry. Days count from 0
  // and the trigger's from 1: Monday, day 1, becomes weekday 2.
  return alarm.weekdays.map((day) =>
    request(
      alarmNotificationId(`${alarm.id}-${day}`),
      `${he.sleep.alarmAt} ${alarm.wakeTime}`,
      { kind: 'weekly', weekday: day + 1, ...time },
      { ownerId, alarmId: alarm.id, sound: alarm.sound },
    ),
  );
}

export const snoozeNotification = (alarm: Alarm) =>
  request(
    snoozeNotificationId(alarm.alarmId),
    he.sleep.alarmSnoozeTen,
    { kind: 'after', seconds: SNOOZE_SECONDS },
    alarm,
  );

export function testNotification(ownerId: string, sound: string) {
  // Each test has a new id and replaces no earlier one, so `scheduleSleepAlarmTest` cancels those
  // itself.
  const alarmId = `test-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;
  return request(
    alarmNotificationId(alarmId),
    he.sleep.alarmTest,
    { kind: 'after', seconds: ALARM_TEST_DELAY_SECONDS },
    { ownerId, alarmId, sound },
  );
}

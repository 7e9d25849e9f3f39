/** Identifiers of alarm notifications. The Kotlin code in modules/ovra-sleep has the same ones. */

export const ALARM_ACTION = 'sleep-alarm';
export const ALARM_CATEGORY_ID = 'ovra_sleep_alarm_actions';
export const ALARM_SNOOZE_ACTION_ID = 'ovra-sleep-snooze';
export const ALARM_DISMISS_ACTION_ID = 'ovra-sleep-dismiss';
export const SNOOZE_SECONDS = 600;

/**
 * The snooze and test prefixes extend this one, so a check for it alone matches all three kinds.
 */
const PREFIX = 'ovra-sleep-alarm-';
const SNOOZE_PREFIX = `${PREFIX}snooze-`;
const TEST_PREFIX = `${PREFIX}test-`;

export const alarmNotificationId = (name: string) => PREFIX + name;
export const snoozeNotificationId = (alarmId: string) => SNOOZE_PREFIX + alarmId;

export const isAlarmNotification = (id: string) => id.startsWith(PREFIX);
export const isAlarmTest = (id: string) => id.startsWith(TEST_PREFIX);
/**
 * Weekly is what remains once tests and snoozes are ruled out: `ovra-sleep-alarm-7` passes,
 * `ovra-sleep-alarm-snooze-7` does not.
 */
export const isWeeklyAlarm = (id: string) =>
  isAlarmNotification(id) && !isAlarmTest(id) && !id.startsWith(SNOOZE_PREFIX);

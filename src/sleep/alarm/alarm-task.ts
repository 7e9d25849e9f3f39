import { notifications } from '@/platform/notifications';
import { ensureNotificationHandler } from '@/platform/notifications/in-front-rule';
import { processSleepAlarmAction } from './alarm-actions';

export const SLEEP_ALARM_TASK_NAME = 'ovra-sleep-alarm-action';

notifications.answerInBackground(SLEEP_ALARM_TASK_NAME, async (answer) => {
  await processSleepAlarmAction(notifications, answer).catch(() => undefined);
});

// An alarm may come due while the application still starts, and would not be shown without a rule.
ensureNotificationHandler(notifications);

import { notifications } from '@/platform/notifications';
import { processSleepAlarmAction } from './alarm-actions';

export const SLEEP_ALARM_TASK_NAME = 'ovra-sleep-alarm-action';

notifications.answerInBackground(SLEEP_ALARM_TASK_NAME, async (answer) => {
  await processSleepAlarmAction(notifications, answer).catch(() => undefined);
});

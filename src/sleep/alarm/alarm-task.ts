import { notifications } from '@/platform/notifications';
import { processSleepAlarmAction } from './alarm-actions';

notifications.answerInBackground('ovra-sleep-alarm-action', async (answer) => {
  await processSleepAlarmAction(notifications, answer).catch(() => undefined);
});

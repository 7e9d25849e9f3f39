import { logFailure } from '@/platform/log-failure';
import { notifications } from '@/platform/notifications';
import { processSleepAlarmAction } from './alarm-actions';

const SLEEP_ALARM_TASK_NAME = 'ovra-sleep-alarm-action';

// Handles the buttons of an alarm's notification while the application is closed.
notifications.answerInBackground(SLEEP_ALARM_TASK_NAME, async (answer) => {
  await processSleepAlarmAction(answer).catch(
    logFailure('handling the button of an alarm in the background'),
  );
});

import { notifications } from '@/platform/notifications';
import { runSupplementReminderTask } from './reminder-actions';

export const SUPPLEMENT_TASK_NAME = 'ovra-supplement-action';

notifications.answerInBackground(SUPPLEMENT_TASK_NAME, async (answer) => {
  await runSupplementReminderTask(notifications, answer);
});

import { logFailure } from '@/platform/log-failure';
import { notifications } from '@/platform/notifications';
import { isStillShown } from '@/platform/notifications/still-shown';
import { runSupplementReminderTask, supplementActionFromResponse } from './reminder-actions';

const SUPPLEMENT_TASK_NAME = 'ovra-supplement-action';

// Handles the buttons of a reminder while the application is closed.
notifications.answerInBackground(SUPPLEMENT_TASK_NAME, runSupplementReminderTask);

// Handles them while it is open, whichever screen it shows.
notifications.onAnswer(async (answer) => {
  if (!supplementActionFromResponse(answer)) return;
  const isNew = await isStillShown(answer).catch(
    logFailure('looking for the notification of a pressed reminder'),
  );
  if (isNew) await runSupplementReminderTask(answer);
});

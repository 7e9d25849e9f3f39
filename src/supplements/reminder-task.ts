import { notifications } from '@/platform/notifications';
import { runSupplementReminderTask } from './reminder-actions';

const SUPPLEMENT_TASK_NAME = 'ovra-supplement-action';

// Handles the buttons of a reminder while the application is closed.
notifications.answerInBackground(SUPPLEMENT_TASK_NAME, runSupplementReminderTask);

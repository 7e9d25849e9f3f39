import { backgroundTasks } from '@/platform/background-tasks';
import { notifications } from '@/platform/notifications';
import { PLAN_RENEWAL_TASK_NAME } from './plan-renewal';
import { renewReminderPlan, runSupplementReminderTask } from './reminder-actions';

const SUPPLEMENT_TASK_NAME = 'ovra-supplement-action';

// Handles the buttons of a reminder, and renews the plan, while the application is closed.
notifications.answerInBackground(SUPPLEMENT_TASK_NAME, runSupplementReminderTask);
backgroundTasks.define(PLAN_RENEWAL_TASK_NAME, renewReminderPlan);

import { backgroundTasks } from '@/platform/background-tasks';
import { notifications } from '@/platform/notifications';
import { PLAN_RENEWAL_TASK_NAME } from './plan-renewal';
import { processReminderPress, renewReminderPlan } from './reminder-actions';

notifications.answerInBackground('ovra-supplement-action', processReminderPress);
backgroundTasks.define(PLAN_RENEWAL_TASK_NAME, renewReminderPlan);

import { backgroundTasks } from '@/platform/background-tasks';

export const PLAN_RENEWAL_TASK_NAME = 'ovra-supplement-plan';
const MINIMUM_MINUTES = 15;

/**
 * Lets the phone plan the reminders again by itself, for whoever does not open the application. A plan
 * that leaves out a dose rings by dates, which run out.
 */
export async function renewPlanSoon(isNeeded: boolean) {
  const change = isNeeded
    ? backgroundTasks.register(PLAN_RENEWAL_TASK_NAME, MINIMUM_MINUTES)
    : backgroundTasks.unregister(PLAN_RENEWAL_TASK_NAME);
  await change.catch(() => undefined);
}

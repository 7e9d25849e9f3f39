import { backgroundTasks } from '@/platform/background-tasks';
import { logFailure } from '@/platform/log-failure';

export const PLAN_RENEWAL_TASK_NAME = 'ovra-supplement-plan';
const MINIMUM_MINUTES = 15;

/**
 * Registers or removes the background task that plans the reminders again. It is needed for a plan with
 * notifications for single dates, which run out while the application stays closed.
 */
export async function setPlanRenewal(isNeeded: boolean) {
  const change = isNeeded
    ? backgroundTasks.register(PLAN_RENEWAL_TASK_NAME, MINIMUM_MINUTES)
    : backgroundTasks.unregister(PLAN_RENEWAL_TASK_NAME);
  await change.catch(logFailure('changing the background task of the reminders'));
}

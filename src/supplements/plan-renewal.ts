import { backgroundTasks } from '@/platform/background-tasks';

export const PLAN_RENEWAL_TASK_NAME = 'ovra-supplement-plan';
const MINIMUM_MINUTES = 15;

/**
 * Has the phone plan the reminders again by itself, as long as what it rings for holds for a few days
 * only. Where it may not, the dates that were planned have to do.
 */
export async function renewPlanSoon(isNeeded: boolean) {
  const change = isNeeded
    ? backgroundTasks.register(PLAN_RENEWAL_TASK_NAME, MINIMUM_MINUTES)
    : backgroundTasks.unregister(PLAN_RENEWAL_TASK_NAME);
  await change.catch(() => undefined);
}

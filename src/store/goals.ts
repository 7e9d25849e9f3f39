import { newId } from './new-id';
import { withWorkoutOwnerLock } from './owner-lock';
import type { GoalVersionRow } from './tables/profile';
import type { Store } from './types';

type GoalKey = { ownerId: string; domain: string };
type ManualGoalInput = GoalKey & { value: number; unit: string };

/** A goal row as the user sets it, still without an id. */
export function manualGoal({ ownerId, domain, value, unit }: ManualGoalInput, now: string) {
  return {
    ownerId,
    domain,
    value,
    unit,
    source: 'user',
    status: 'ok',
    explanationKey: 'goals.sourceUser',
    active: 1,
    effectiveFrom: now,
    createdAt: now,
  } as const;
}

export function getActiveGoals(store: Store, ownerId: string): Promise<GoalVersionRow[]> {
  return store.all('goal_version', { where: { ownerId, active: 1 } });
}

/** The user's own goal of a domain, or null. */
export function ownGoal(goals: readonly GoalVersionRow[], wanted: string): number | null {
  const goal = goals.find(({ source, domain }) => source === 'user' && domain === wanted);
  return goal?.value || null;
}

/** The domain's active goals, deactivated. */
async function deactivated(store: Store, { ownerId, domain }: GoalKey) {
  const active = await store.all('goal_version', { where: { ownerId, domain, active: 1 } });
  return active.map((goal) => ({ ...goal, active: 0 }) as const);
}

export function setManualGoal(store: Store, input: ManualGoalInput): Promise<void> {
  return withWorkoutOwnerLock(store, input.ownerId, async (store) => {
    const previous = await deactivated(store, input);
    const goal = { id: newId('goal'), ...manualGoal(input, new Date().toISOString()) };
    await store.upsertMany('goal_version', [goal, ...previous]);
  });
}

export function clearManualGoal(store: Store, input: GoalKey): Promise<void> {
  return withWorkoutOwnerLock(store, input.ownerId, async (store) => {
    await store.upsertMany('goal_version', await deactivated(store, input));
  });
}

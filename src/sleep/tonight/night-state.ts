import { dequal } from 'dequal';
import { createLatestTask } from '@/platform/latest-task';
import type { OwnerScope } from '@/screen/owner-scope';
import { INITIAL_TONIGHT, type NightAction, type RunningNight, type Tonight } from './tonight';

export type NightDeps = Pick<OwnerScope, 'store' | 'ownerId'> & {
  /** The latest scope. */
  scope(): OwnerScope;
  /** Called with each new state. */
  show(tonight: Tonight): void;
};

/** Holds the state of the night, and runs one action at a time. */
export function createNightState({ scope, show }: NightDeps) {
  let tonight = INITIAL_TONIGHT;
  const readings = createLatestTask();

  function update(patch: Partial<Tonight>) {
    const next = { ...tonight, ...patch };
    if (scope().signal.aborted || dequal(tonight, next)) return;
    tonight = next;
    show(next);
  }

  return {
    current: () => tonight,
    update,

    /** Returns a signal that aborts when an action starts, since what was read may be outdated then. */
    beginReading: readings.start,

    /** Does nothing while another action is running. */
    async act(working: NightAction, work: (night: RunningNight | null) => Promise<unknown>) {
      if (tonight.working) return;
      readings.cancel();
      update({ working, problem: null });
      await work(tonight.night ?? null);
      update({ working: null });
    },
  };
}

export type NightState = ReturnType<typeof createNightState>;

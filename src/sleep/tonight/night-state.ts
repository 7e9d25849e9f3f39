import { dequal } from 'dequal';
import { createLatestTask } from '@/platform/latest-task';
import type { OwnerScope } from '@/screen/owner-scope';
import { INITIAL_TONIGHT, type NightAction, type RunningNight, type Tonight } from './tonight';

/** Whose nights they are, and who is told of them. */
export type NightDeps = Pick<OwnerScope, 'store' | 'ownerId' | 'isOpen'> & {
  scope(): OwnerScope;
  show(tonight: Tonight): void;
};

/** What is known of the night, and the one press at a time that may change it. */
export function createNightState({ isOpen, show }: NightDeps) {
  let tonight = INITIAL_TONIGHT;
  const readings = createLatestTask();

  function update(patch: Partial<Tonight>) {
    const next = { ...tonight, ...patch };
    if (!isOpen() || dequal(tonight, next)) return;
    tonight = next;
    show(next);
  }

  return {
    current: () => tonight,
    update,

    /** What is read before a press may be wrong after it. */
    beginReading: readings.start,

    /** Does what was pressed, unless an earlier press still goes on. */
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

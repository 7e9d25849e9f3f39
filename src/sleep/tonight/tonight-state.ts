import { dequal } from 'dequal';
import type { OwnerScope } from '@/screen/owner-scope';
import { type NightWork, NOTHING_KNOWN, type RunningNight, type Tonight } from './tonight';

/** Whose nights they are, and who is told of them. */
export type NightPorts = Pick<OwnerScope, 'store' | 'ownerId' | 'isOpen'> & {
  now(): OwnerScope;
  show(tonight: Tonight): void;
};

/** What is known of the night, and the one press at a time that may change it. */
export function createTonightState({ isOpen, show }: NightPorts) {
  let tonight = NOTHING_KNOWN;
  let presses = 0;

  function update(patch: Partial<Tonight>) {
    const next = { ...tonight, ...patch };
    if (!isOpen() || dequal(tonight, next)) return;
    tonight = next;
    show(next);
  }

  return {
    known: () => tonight,
    update,

    /** What was looked up before a press may be wrong after it. */
    untilNextPress(): () => boolean {
      const begun = presses;
      return () => begun === presses;
    },

    async act(working: NightWork, work: (night: RunningNight | null) => Promise<unknown>) {
      if (tonight.working) return;
      presses += 1;
      update({ working, trouble: null });
      await work(tonight.night ?? null);
      update({ working: null });
    },
  };
}

export type TonightControl = ReturnType<typeof createTonightState>;

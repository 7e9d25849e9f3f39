import { oneAtATime } from '@/platform/in-turn';

/** What a feature ends, or passes on, when another account comes or the last one leaves. */
type HandoverStep = {
  /** Ends what it records for the present account, before the next one comes. */
  stop?(): Promise<unknown>;
  /** From now on it works for this account, or for nobody. */
  handOver?(ownerId: string | null): Promise<unknown>;
};

/** In the order in which they run. */
export type SessionHandover = readonly HandoverStep[];

/** Nobody is kept from signing in or out by a feature that fails, or that never ends. */
const LONGEST_STEP_MS = 3000;

function settled(step: () => Promise<unknown>): Promise<void> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, LONGEST_STEP_MS);
    const end = () => {
      clearTimeout(timer);
      resolve();
    };
    step().then(end, end);
  });
}

/** One change after the other: a slow end for one account never reaches the next. */
export function createHandover(steps: SessionHandover) {
  const inTurn = oneAtATime();

  const each = (run: (step: HandoverStep) => Promise<unknown> | undefined) =>
    inTurn(async () => {
      for (const step of steps) await settled(async () => run(step));
    });

  return {
    stop: () => each((step) => step.stop?.()),
    handOver: (ownerId: string | null) => each((step) => step.handOver?.(ownerId)),
  };
}

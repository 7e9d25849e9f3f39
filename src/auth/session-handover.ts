import { oneAtATime } from '@/platform/in-turn';
import { logFailure } from '@/platform/log-failure';

/** What one feature does when the account changes. */
type HandoverStep = {
  /** Stops recording for the current account, before the next one signs in. */
  stop?(): Promise<unknown>;
  /** Continues for this account; null after a sign-out by the user. */
  handOver?(ownerId: string | null): Promise<unknown>;
  /**
   * Removes what the next account must not inherit. Runs whenever nobody is signed in, also at the
   * start, or because the server has ended the session.
   */
  forget?(): Promise<unknown>;
};

/** The steps of all features, in the order in which they run. */
export type SessionHandover = readonly HandoverStep[];

/** A step that fails or takes longer does not block signing in or out. */
const STEP_TIMEOUT_MS = 3000;

function settled(step: () => Promise<unknown>): Promise<unknown> {
  const timeout = new Promise((resolve) => setTimeout(resolve, STEP_TIMEOUT_MS));
  return Promise.race([timeout, step().catch(logFailure('changing the account of a feature'))]);
}

/** Runs changes of account in turn, so that a slow `stop` cannot end the next account's work. */
export function createHandover(steps: SessionHandover) {
  const inTurn = oneAtATime();

  const runSteps = (run: (step: HandoverStep) => Promise<unknown> | undefined) =>
    inTurn(async () => {
      for (const step of steps) await settled(async () => run(step));
    });

  return {
    stop: () => runSteps((step) => step.stop?.()),
    handOver: (ownerId: string | null) => runSteps((step) => step.handOver?.(ownerId)),
    forget: () => runSteps((step) => step.forget?.()),
  };
}

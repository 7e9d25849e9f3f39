import { createRuns } from '../runs';
import { notifications } from '.';
import type { NotificationAnswer } from './types';

/**
 * Told of each answer that `read` knows, while the application runs, and of the one that may have
 * started it. Returns a function that stops listening.
 */
export function listenFor<Answer>(
  read: (answer: NotificationAnswer) => Answer | null,
  listener: (answer: Answer) => Promise<void>,
): () => void {
  const runs = createRuns();
  const signal = runs.begin();
  let hasHeard = false;

  const hear = async (given: NotificationAnswer | null) => {
    const answer = given && read(given);
    if (!answer || signal.aborted) return;
    hasHeard = true;
    await listener(answer);
    if (!signal.aborted) await notifications.clearLastAnswer();
  };
  // What failed is told again to the next listener.
  const attempt = (given: NotificationAnswer | null) => hear(given).catch(() => undefined);

  const stop = notifications.onAnswer(attempt);
  notifications.lastAnswer().then(
    (answer) => (hasHeard ? undefined : attempt(answer)),
    () => undefined,
  );
  return () => {
    runs.end();
    stop();
  };
}

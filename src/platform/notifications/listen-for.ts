import { createLatestTask } from '../latest-task';
import { notifications } from '.';
import type { NotificationAnswer } from './types';

/**
 * Calls the listener for each answer that `read` recognises while the application runs, and for the
 * one that may have started it. Returns a function that stops listening.
 */
export function listenFor<Answer>(
  read: (answer: NotificationAnswer) => Answer | null,
  listener: (answer: Answer) => Promise<void>,
): () => void {
  const runs = createLatestTask();
  const signal = runs.start();
  let hasHandled = false;

  const handle = async (given: NotificationAnswer | null) => {
    const answer = given && read(given);
    if (!answer || signal.aborted) return;
    hasHandled = true;
    await listener(answer);
    if (!signal.aborted) await notifications.clearLastAnswer();
  };
  // After a failure the next listener gets it again.
  const attempt = (given: NotificationAnswer | null) => handle(given).catch(() => undefined);

  const stop = notifications.onAnswer(attempt);
  notifications.lastAnswer().then(
    (answer) => (hasHandled ? undefined : attempt(answer)),
    () => undefined,
  );
  return () => {
    runs.cancel();
    stop();
  };
}

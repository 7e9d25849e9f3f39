import { logFailure } from '../log-failure';
import { notifications } from '.';
import type { NotificationAnswer } from './types';

/**
 * Calls the listener with each answer that `read` recognises, also with the one that has started the
 * application. Returns the unsubscriber.
 */
export function listenFor<Answer>(
  read: (answer: NotificationAnswer) => Answer | null,
  listener: (answer: Answer) => Promise<void>,
): () => void {
  const listening = new AbortController();
  const { signal } = listening;
  let hasHandled = false;

  const handle = async (received: NotificationAnswer | null) => {
    const answer = received && read(received);
    if (!answer || signal.aborted) return;
    hasHandled = true;
    await listener(answer);
    if (!signal.aborted) await notifications.clearLastAnswer();
  };
  // After a failure the answer is not cleared, so that the next listener gets it.
  const tryHandle = (received: NotificationAnswer | null) =>
    handle(received).catch(logFailure('handling a notification response'));

  const stop = notifications.onAnswer(tryHandle);
  notifications
    .lastAnswer()
    .then((answer) => (hasHandled ? undefined : tryHandle(answer)))
    .catch(logFailure('reading the last notification response'));
  return () => {
    listening.abort();
    stop();
  };
}

import { DEFAULT_ACTION, type NotificationAnswer } from '../../notifications/types';
import { application } from '../app-state';
import { onReset } from '../persistent-state';

type Listener = (answer: NotificationAnswer) => void;
type Task = (answer: NotificationAnswer) => Promise<unknown>;

export const listeners = new Set<Listener>();
export const tasks = new Map<string, Task>();

let last: NotificationAnswer | null = null;
export const lastAnswer = () => last;
export const clearLastAnswer = () => {
  last = null;
};
onReset(clearLastAnswer);

/** As on Android, tasks run only for buttons, and only while the application is in the background. */
export async function deliverAnswer(answer: NotificationAnswer, opensApp: boolean) {
  const runsTasks = !application.isInFront() && answer.actionId !== DEFAULT_ACTION;
  if (opensApp) application.open();
  last = answer;
  for (const listener of [...listeners]) listener(answer);
  if (runsTasks) await Promise.all([...tasks.values()].map((task) => task(answer)));
}

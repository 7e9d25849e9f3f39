import { DEFAULT_ACTION, type NotificationAnswer } from '../../notifications/types';
import { application } from '../app-state';
import { onReset } from '../keep';

type Listener = (answer: NotificationAnswer) => void;
type Task = (answer: NotificationAnswer) => Promise<void>;

export const listeners = new Set<Listener>();
export const tasks = new Map<string, Task>();

let last: NotificationAnswer | null = null;
export const lastAnswer = () => last;
export const clearLastAnswer = () => {
  last = null;
};
onReset(clearLastAnswer);

/** As on Android: tasks run only for buttons, and only while the application is not in front. */
export async function answer(given: NotificationAnswer, opensApp: boolean) {
  const wakesTasks = !application.isInFront() && given.actionId !== DEFAULT_ACTION;
  if (opensApp) application.open();
  last = given;
  for (const listener of [...listeners]) listener(given);
  if (wakesTasks) await Promise.all([...tasks.values()].map((task) => task(given)));
}

type TaskManager = typeof import('expo-task-manager');

/** Required lazily, so that a build without the library still starts. */
function loadTaskManager(): TaskManager | null {
  try {
    return require('expo-task-manager');
  } catch {
    return null;
  }
}

/** Synchronous, since Android looks the task up as soon as the bundle has run. */
export function defineTask(name: string, run: (data: unknown) => Promise<unknown>) {
  const tasks = loadTaskManager();
  if (!tasks || tasks.isTaskDefined(name)) return;
  tasks.defineTask(name, ({ data }) => run(data));
}

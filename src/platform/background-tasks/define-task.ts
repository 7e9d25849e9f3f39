type TaskManager = typeof import('expo-task-manager');

/** Not a plain import: the application has to start in a build without this library too. */
function loadTaskManager(): TaskManager | null {
  try {
    return require('expo-task-manager');
  } catch {
    return null;
  }
}

/** The phone looks a task up the moment the application's code has loaded, so this cannot wait. */
export function defineTask(name: string, run: (data: unknown) => Promise<unknown>) {
  const tasks = loadTaskManager();
  if (!tasks || tasks.isTaskDefined(name)) return;
  tasks.defineTask(name, ({ data }) => run(data));
}

import { defineTask } from './define-task';
import type { BackgroundTasks } from './types';

const load = () => import('expo-background-task');

export const backgroundTasks: BackgroundTasks = {
  define(name, run) {
    defineTask(name, async () => {
      const { BackgroundTaskResult } = await load();
      await run();
      return BackgroundTaskResult.Success;
    });
  },
  async status() {
    const { BackgroundTaskStatus, getStatusAsync } = await load();
    return (await getStatusAsync()) === BackgroundTaskStatus.Available ? 'available' : 'restricted';
  },
  async register(name, minimumMinutes) {
    await (await load()).registerTaskAsync(name, { minimumInterval: minimumMinutes });
  },
  async unregister(name) {
    await (await load()).unregisterTaskAsync(name);
  },
};

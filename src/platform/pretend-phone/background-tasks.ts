import { z } from 'zod';
import type { BackgroundTasks } from '../background-tasks/types';
import { persistentState } from './persistent-state';

/** Registered tasks with their minimum interval in minutes. */
const stored = persistentState(
  'background-tasks',
  z.object({ restricted: z.boolean(), registered: z.record(z.string(), z.number()) }),
  { restricted: false, registered: {} },
);

const defined = new Map<string, () => Promise<unknown>>();

export const backgroundTaskService: BackgroundTasks = {
  define(name, run) {
    if (!defined.has(name)) defined.set(name, run);
  },
  status: async () => (stored.get().restricted ? 'restricted' : 'available'),
  async register(name, minimumMinutes) {
    if (!defined.has(name)) throw new Error(`The task ${name} is not defined`);
    const { restricted, registered } = stored.get();
    if (!restricted)
      stored.set({ restricted, registered: { ...registered, [name]: minimumMinutes } });
  },
  async unregister(name) {
    const { [name]: _, ...registered } = stored.get().registered;
    stored.set({ ...stored.get(), registered });
  },
};

/** Runs tasks on demand, since a browser has no scheduler for them. */
export const backgroundTasks = {
  registered: () => Object.keys(stored.get().registered),
  async run(name: string) {
    const task = defined.get(name);
    if (!task) throw new Error(`The task ${name} is not defined`);
    await task();
  },
  isRestricted: () => stored.get().restricted,
  restrict: (restricted: boolean) => stored.set({ ...stored.get(), restricted }),
};

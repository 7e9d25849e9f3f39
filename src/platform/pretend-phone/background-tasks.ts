import { z } from 'zod';
import type { BackgroundTasks } from '../background-tasks/types';
import { keep } from './keep';

/** Registered tasks with their least number of minutes between two runs. */
const kept = keep(
  'background-tasks',
  z.object({ restricted: z.boolean(), registered: z.record(z.string(), z.number()) }),
  { restricted: false, registered: {} },
);

const defined = new Map<string, () => Promise<void>>();

export const backgroundTaskService: BackgroundTasks = {
  define(name, run) {
    if (!defined.has(name)) defined.set(name, run);
  },
  status: async () => (kept.get().restricted ? 'restricted' : 'available'),
  async register(name, minimumMinutes) {
    if (!defined.has(name)) throw new Error(`The task ${name} is not defined`);
    const { restricted, registered } = kept.get();
    if (!restricted)
      kept.set({ restricted, registered: { ...registered, [name]: minimumMinutes } });
  },
  async unregister(name) {
    const { [name]: _, ...registered } = kept.get().registered;
    kept.set({ ...kept.get(), registered });
  },
};

/** What the system and the person do. A real phone picks the moments; here they are picked by hand. */
export const backgroundTasks = {
  registered: () => Object.keys(kept.get().registered),
  async run(name: string) {
    const task = defined.get(name);
    if (!task) throw new Error(`The task ${name} is not defined`);
    await task();
  },
  isRestricted: () => kept.get().restricted,
  restrict: (restricted: boolean) => kept.set({ ...kept.get(), restricted }),
};

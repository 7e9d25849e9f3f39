type Job = (todayOnly: boolean) => Promise<void>;

type Entry = { done: Promise<void>; next: 'today' | 'full' | null };

/**
 * Runs one sync at a time for each key. Requests during a run are merged into one more run, which
 * covers all days if any of them asked for it.
 */
export class HealthSyncQueue {
  private readonly entries = new WeakMap<object, Entry>();

  run(key: object, todayOnly: boolean, job: Job): Promise<void> {
    const entry = this.entries.get(key) ?? this.begin(key, job);
    if (entry.next !== 'full') entry.next = todayOnly ? 'today' : 'full';
    return entry.done;
  }

  private begin(key: object, job: Job): Entry {
    const entry: Entry = { done: Promise.resolve(), next: null };
    this.entries.set(key, entry);
    const passes = async () => {
      try {
        while (entry.next) {
          const todayOnly = entry.next === 'today';
          entry.next = null;
          await job(todayOnly);
        }
      } finally {
        // In the same turn as the last check of `next`: a request in between would be lost.
        this.entries.delete(key);
      }
    };
    entry.done = entry.done.then(passes);
    return entry;
  }
}

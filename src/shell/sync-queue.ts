type Entry = { done: Promise<void>; rerun: boolean; fullNext: boolean };

/**
 * At most one job for a key at a time. However many ask meanwhile, one more pass follows, and it is
 * a full one if any of them needs it.
 */
export class HealthSyncQueue {
  private readonly entries = new WeakMap<object, Entry>();

  run(key: object, todayOnly: boolean, job: (todayOnly: boolean) => Promise<void>): Promise<void> {
    const running = this.entries.get(key);
    if (running) {
      running.rerun = true;
      running.fullNext ||= !todayOnly;
      return running.done;
    }
    const entry: Entry = { done: Promise.resolve(), rerun: false, fullNext: false };
    entry.done = Promise.resolve()
      .then(async () => {
        let pass = todayOnly;
        do {
          entry.rerun = false;
          entry.fullNext = false;
          await job(pass);
          pass = !entry.fullNext;
        } while (entry.rerun);
      })
      .finally(() => {
        if (this.entries.get(key) === entry) this.entries.delete(key);
      });
    this.entries.set(key, entry);
    return entry.done;
  }
}

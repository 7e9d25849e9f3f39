/** Periodic work that the system starts, also while the application is closed. */
export type BackgroundTasks = {
  /**
   * Call it before the router loads, or a task that starts without a screen finds no definition. Does
   * nothing if the name is defined already; never throws.
   */
  define(name: string, run: () => Promise<unknown>): void;
  /** "restricted" if background work is forbidden. Android never reports that. */
  status(): Promise<'available' | 'restricted'>;
  /** The system picks the moments, at least 15 minutes apart. */
  register(name: string, minimumMinutes: number): Promise<void>;
  unregister(name: string): Promise<void>;
};

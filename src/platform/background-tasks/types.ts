export type TaskRun = { data: unknown; error: unknown };

/** Work that the phone starts by itself. Loading this facility never throws. */
export type BackgroundTasks = {
  isDefined(name: string): boolean;
  /** Must run before the router loads, or a task started without a screen finds nothing. */
  define(name: string, run: (task: TaskRun) => Promise<void>): void;
  status(): Promise<'available' | 'restricted'>;
  /** At least 15 minutes apart. */
  register(name: string, minimumMinutes: number): Promise<void>;
  unregister(name: string): Promise<void>;
};

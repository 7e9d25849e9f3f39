/** Work that the phone starts by itself, also without a screen. Loading this never throws. */
export type BackgroundTasks = {
  /**
   * Must run before the router loads, or a task started without a screen finds nothing. A task that
   * already has this name stays.
   */
  define(name: string, run: () => Promise<void>): void;
  /** "restricted" when the person or the phone's battery saver forbids work in the background. */
  status(): Promise<'available' | 'restricted'>;
  /** The phone chooses the moment, at least 15 minutes apart. */
  register(name: string, minimumMinutes: number): Promise<void>;
  unregister(name: string): Promise<void>;
};

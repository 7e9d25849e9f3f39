/** The system's accessibility setting for less animation. */
export type ReduceMotion = {
  isEnabled(): Promise<boolean>;
  /** Returns the unsubscriber. */
  subscribe(listener: (enabled: boolean) => void): () => void;
};

/** The system's own wish for less movement. */
export type ReduceMotion = {
  isEnabled(): Promise<boolean>;
  /** Returns a function that stops listening. */
  subscribe(listener: (enabled: boolean) => void): () => void;
};

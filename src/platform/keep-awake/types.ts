/** Keeps the screen on. Never fails. */
export type KeepAwake = {
  /** Holds a wake lock of this name. Returns the function that releases it. */
  hold(name: string): () => void;
};

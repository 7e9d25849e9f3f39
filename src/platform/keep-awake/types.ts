/** Keeps the screen from going dark for whoever names themselves. Never fails. */
export type KeepAwake = {
  /** Returns a function that lets the screen go dark again. */
  hold(name: string): () => void;
};

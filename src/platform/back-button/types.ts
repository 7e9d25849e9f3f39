export type BackButton = {
  /**
   * Handlers are called from the newest to the oldest until one returns true; if none does, the press
   * navigates back. Returns the unsubscriber.
   */
  subscribe(onPress: () => boolean): () => void;
};

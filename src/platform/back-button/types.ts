export type BackButton = {
  /**
   * Offers each press of the phone's back button to a screen, the newest one first. True uses the
   * press up; otherwise it leads back as usual. Returns a function that stops this.
   */
  subscribe(onPress: () => boolean): () => void;
};

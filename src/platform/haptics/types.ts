export type Haptics = {
  /** The lightest tick, for a selection. Does nothing on a phone without haptics. */
  tick(): void;
  /** Confirms that an action has succeeded. */
  success(): void;
};

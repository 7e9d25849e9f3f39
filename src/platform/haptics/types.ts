export type Haptics = {
  /** The phone's lightest tick. Returns at once; a phone that cannot tick stays silent. */
  tick(): void;
};

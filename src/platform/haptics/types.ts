export type Haptics = {
  /** The phone's lightest tick. Returns at once; a phone that cannot tick stays silent. */
  tick(): void;
  /** Something was done, for a hand that does not look. Returns at once, as above. */
  success(): void;
};

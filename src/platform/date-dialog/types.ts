export type DateDialog = {
  /**
   * Opens the phone's own calendar at a day ("YYYY-MM-DD"). It offers none after `last`, and tells
   * nothing when the person turns away.
   */
  open(day: string, last: string, onChoose: (day: string) => void): void;
};

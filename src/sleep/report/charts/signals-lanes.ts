/** Where what was observed in a night is drawn, whatever the size of the texts. */
export const LANES = {
  /** Its curve goes from `none` up to `full` movement. */
  motion: { top: 27, height: 76, full: 34, none: 96 },
  snore: { top: 127, height: 12 },
  otherSound: { top: 152, height: 12 },
  recording: { top: 179, height: 6 },
};

export const GUIDES = [34, 96, 139, 164, 185];
export const LANES_END = 185;
export const QUARTERS = [0.25, 0.5, 0.75];

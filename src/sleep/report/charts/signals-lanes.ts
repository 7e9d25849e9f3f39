/** The vertical positions of the signals chart, which don't change with the text size. */
export const LANES = {
  /** `none` and `full` are the y of no and of full movement. */
  motion: { top: 27, height: 76, full: 34, none: 96 },
  snore: { top: 127, height: 12 },
  otherSound: { top: 152, height: 12 },
  recording: { top: 179, height: 6 },
};

export const GUIDES = [34, 96, 139, 164, 185];
export const LANES_END = 185;
export const QUARTERS = [0.25, 0.5, 0.75];

export type LayoutDirection = {
  /** Call before anything is drawn. */
  forceRightToLeft(): void;
};

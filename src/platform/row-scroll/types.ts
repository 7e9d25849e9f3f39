export type RowScroll = {
  /**
   * What to tell a horizontal ScrollView so that it shows a row from this distance behind its
   * beginning, which is at the right.
   */
  offset(distance: number, size: { content: number; view: number }): number;
};

/**
 * The `x` at which a horizontal ScrollView shows a right-to-left row from `distance` behind its start.
 * Android counts from the left edge, whatever the layout direction.
 */
export const rtlScrollOffset = (distance: number, size: { content: number; view: number }) =>
  size.content - size.view - distance;

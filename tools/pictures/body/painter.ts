/** How much light and shade shapes of one stuff have, and how far these come in from the edges. */
type Form = { round: number; shade: number; light: number };

/**
 * Whoever puts a person on a picture. Shapes are SVG outlines that run clockwise, so that those of
 * one stuff can be drawn as one.
 */
export type Painter = {
  /** `joins` are neighbours of the same stuff: shapes have no edge where they run on into them. */
  solid(fill: string, shapes: readonly string[], form: Form, joins?: readonly string[]): void;
  /** The soft shadow of shapes, on what lies behind them; `cm` is how large a centimetre is. */
  shadow(shapes: readonly string[], behind: readonly string[], cm: number): void;
  line(d: string, colour: string, width: number, opacity?: number): void;
  /** Whatever is painted in there shows inside of the given shape only. */
  inside(shape: string, paint: () => void): void;
};

/** The strength of light and shade along the edges, and their width in pixels. */
type Form = { round: number; shade: number; light: number };

/** Draws the parts of a person. Shapes are clockwise SVG outlines, so that they can be merged. */
export type Painter = {
  /** `joins` are neighbouring shapes of the same material, towards which no edge is drawn. */
  solid(fill: string, shapes: readonly string[], form: Form, joins?: readonly string[]): void;
  /** The soft shadow of shapes on those behind them; `cm` is the size of a centimetre in pixels. */
  shadow(shapes: readonly string[], behind: readonly string[], cm: number): void;
  line(d: string, colour: string, width: number, opacity?: number): void;
  /** Clips everything that `paint` draws to the shape. */
  inside(shape: string, paint: () => void): void;
};

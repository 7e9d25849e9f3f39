import type { Vec } from './vector';

/** A point as the viewer sees it; `scale` is how many pixels a centimetre measures there. */
type Spot = { x: number; y: number; scale: number };

export type View = (point: Vec) => Spot;

type Camera = {
  /** The point that is looked at, and where in the picture it lies. */
  target: Vec;
  at: readonly [x: number, y: number];
  pixelsPerCm: number;
  /** How far the camera looks down, in degrees. */
  down?: number;
  distance?: number;
};

export function createView({ target, at, pixelsPerCm, down = 6, distance = 620 }: Camera): View {
  const [cos, sin] = [Math.cos((down * Math.PI) / 180), Math.sin((down * Math.PI) / 180)];
  return (point) => {
    const [x, y, z] = [point[0] - target[0], point[1] - target[1], point[2] - target[2]];
    // Height makes nothing larger, so that whatever stands upright is drawn upright.
    const scale = (pixelsPerCm * distance) / (distance - z * cos);
    return { x: at[0] + x * scale, y: at[1] - (y * cos - z * sin) * scale, scale };
  };
}

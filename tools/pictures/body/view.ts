import type { Vec } from './vector';

/** A point in the picture; `scale` is the size of a centimetre there, in pixels. */
type ProjectedPoint = { x: number; y: number; scale: number };

/** Projects a point of the room into the picture. */
export type View = (point: Vec) => ProjectedPoint;

type Camera = {
  /** The point at which the camera looks, and its place in the picture. */
  target: Vec;
  at: readonly [x: number, y: number];
  pixelsPerCm: number;
  /** The camera's downward angle in degrees. */
  down?: number;
};

/** From the camera to its target, in cm. */
const DISTANCE = 620;

export function createView({ target, at, pixelsPerCm, down = 6 }: Camera): View {
  const [cos, sin] = [Math.cos((down * Math.PI) / 180), Math.sin((down * Math.PI) / 180)];
  return (point) => {
    const [x, y, z] = [point[0] - target[0], point[1] - target[1], point[2] - target[2]];
    // Independent of the height, so that vertical lines stay vertical.
    const scale = (pixelsPerCm * DISTANCE) / (DISTANCE - z * cos);
    return { x: at[0] + x * scale, y: at[1] - (y * cos - z * sin) * scale, scale };
  };
}

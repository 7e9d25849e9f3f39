import { type View as Camera, view } from './body/view';

/** From where the instructor is seen: what moves forward shows best from the side. */
export type View = 'front' | 'side';

/** How far that turns the chair, in degrees toward the viewer's right. */
export const TURNS: Record<View, number> = { front: -10, side: -62 };

/** A square picture of somebody on a chair that is turned, with the room around them. */
export function cameraFor(size: number, turn: number): Camera {
  // Legs and arms reach forward: there the picture has more room.
  const ahead = 1 + 14 * Math.sin((turn * Math.PI) / 180);
  const at = [size / 2, size / 2] as const;
  return view({ target: [ahead, 71, 0], at, pixelsPerCm: size / 192, down: 7 });
}

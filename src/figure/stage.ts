import { type View as Camera, view } from './body/view';

/** From where the instructor is seen: what moves forward shows best from the side. */
export type View = 'front' | 'side';

/** How far that turns the chair, in degrees toward the viewer's right. */
export const TURNS: Record<View, number> = { front: -18, side: -52 };

/** A square picture of somebody on the chair, with the room around them. */
export const cameraFor = (size: number): Camera =>
  view({ target: [-3, 71, 0], at: [size / 2, size / 2], pixelsPerCm: size / 192, down: 7 });

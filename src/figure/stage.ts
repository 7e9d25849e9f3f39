import { type View as Camera, view } from './body/view';

/** From where the instructor is seen: what moves forward shows best from the side. */
export type View = 'front' | 'side';

/**
 * How far that turns the chair, in degrees toward the viewer's right, and how far beside it the
 * middle of the picture is: toward where legs and arms reach.
 */
export const VIEWS: Record<View, { turn: number; beside: number }> = {
  front: { turn: -10, beside: -1 },
  side: { turn: -62, beside: -12 },
};

/** A square picture of somebody on the chair, with the room around them. */
export const cameraFor = (size: number, beside = -3): Camera =>
  view({ target: [beside, 71, 0], at: [size / 2, size / 2], pixelsPerCm: size / 192, down: 7 });

import type { Appearance } from './body/appearance';
import { type BandPlace, heldBand } from './body/band';
import { type Ball, limb } from './body/outline';
import { drawPerson } from './body/person';
import { skeleton } from './body/skeleton';
import type { Pose } from './pose';
import { postureOf } from './posture-of';
import { type Shape, screenPainter } from './screen-painter';
import { cameraFor, TURNS, type View } from './stage';

/** The drawing is a square of this size, however large the screen shows it. */
export const SIZE = 400;

const CAMERAS = {
  front: cameraFor(SIZE, TURNS.front),
  side: cameraFor(SIZE, TURNS.side),
};

/** Whoever shows a movement, from back to front, without the room. */
export function figureShapes(
  person: Appearance,
  pose: Pose,
  view: View,
  band?: BandPlace,
): readonly Shape[] {
  const camera = CAMERAS[view];
  const body = skeleton(postureOf(pose, band), {
    at: [0, 0, 0],
    turn: TURNS[view],
    shoulderHalfWidth: person.shoulderHalfWidth,
  });
  const { painter, shapes } = screenPainter();
  const footShadows = body.legs.map(({ ankle: [x, , z], toes }) => {
    const at = (forward: number): Ball => [
      [x + toes[0] * forward, 0.5, z + toes[2] * forward],
      3.6,
    ];
    return limb(camera, [at(-2), at(14)]);
  });
  drawPerson(painter, camera, body, person, band && heldBand(painter, camera, body, band));
  return [{ d: footShadows.join(''), fill: '#2A1A10', opacity: 0.15 }, ...shapes];
}

import { type BandPlace, heldBand } from './body/band';
import { instructorOnScreen as look } from './body/looks';
import { type Ball, limb } from './body/outline';
import { drawPerson } from './body/person';
import { skeleton } from './body/skeleton';
import type { Pose } from './pose';
import { postureOf } from './posture-of';
import { type Shape, screenPainter } from './screen-painter';
import { cameraFor, TURNS, type View } from './stage';

/** The drawing is a square of this size, however large the screen shows it. */
export const SIZE = 400;

const camera = cameraFor(SIZE);

/** The instructor from back to front, without the room. */
export function figureShapes(pose: Pose, view: View, band?: BandPlace): readonly Shape[] {
  const body = skeleton(postureOf(pose, band), {
    at: [0, 0, 0],
    turn: TURNS[view],
    shoulderHalfWidth: look.shoulderHalfWidth,
  });
  const { painter, shapes } = screenPainter();
  const prints = body.legs.map(({ ankle: [x, , z], toes }) => {
    const at = (forward: number): Ball => [
      [x + toes[0] * forward, 0.5, z + toes[2] * forward],
      2.6,
    ];
    return limb(camera, [at(-2), at(14)]);
  });
  painter.shadow(prints, [], 2 * camera(body.pelvis).scale);
  drawPerson(painter, camera, body, look, band && heldBand(painter, camera, body, band));
  return shapes;
}

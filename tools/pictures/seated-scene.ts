import { type Appearance, instructor } from './body/appearance';
import type { Posture } from './body/posture';
import { createView, type View } from './body/view';
import { Sheet } from './drawing/sheet';
import type { Movement } from './movements/movement';
import { drawLooseBand } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { drawActor } from './studio/scene';

/** How far to turn the chair, so that a workout's movements show best. */
const WORKOUT_TURNS: Record<string, number> = {
  'chair-legs': -56,
  'taichi-open-close': -16,
  'taichi-cloud-hands': -12,
  'taichi-balance-seated': -50,
  'taichi-breath-flow': -44,
  'band-row-seated': -30,
  'band-press': -50,
  'band-posture': -14,
};

const turnOf = (workoutId: string, { turn }: Movement): number =>
  turn ?? WORKOUT_TURNS[workoutId] ?? -22;

/** A square picture of somebody on a chair that is turned, with the room around them. */
function cameraFor(size: number, turn: number): View {
  // Legs and arms reach forward: there the picture has more room.
  const ahead = 1 + 14 * Math.sin((turn * Math.PI) / 180);
  const at = [size / 2, size / 2] as const;
  return createView({ target: [ahead, 71, 0], at, pixelsPerCm: size / 192, down: 7 });
}

/** Everything that stands still while somebody exercises. */
export function emptyRoom(size: number, workoutId: string, movement: Movement): string {
  const sheet = new Sheet(size, size);
  const camera = cameraFor(size, turnOf(workoutId, movement));
  drawRoom(sheet, camera, { x: -98, y: 184 });
  drawPlant(sheet, camera, [88, 0, -98], 0.9);
  if (movement.band === 'on floor') drawLooseBand(sheet, camera, [-68, 0, 4]);
  return sheet.toString();
}

/** Somebody on the chair, to be laid over the room. */
export function seatedPerson(
  size: number,
  workoutId: string,
  movement: Movement,
  pose: Posture,
  appearance: Appearance = instructor,
): string {
  const sheet = new Sheet(size, size);
  const { band } = movement;
  const turn = turnOf(workoutId, movement);
  const actor = { pose, appearance, turn, onChair: true, ...(band && { band }) };
  drawActor(sheet, cameraFor(size, turn), actor);
  return sheet.toString();
}

import { type Appearance, instructor } from './body/appearance';
import type { Posture } from './body/posture';
import { createView, type View } from './body/view';
import { Sheet } from './drawing/sheet';
import type { Movement } from './movements/movement';
import { drawLooseBand } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { drawActor } from './studio/scene';

/** The rotation of the chair in degrees that shows a workout's movements best. */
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

/** The camera for a square picture of a person on a turned chair. */
function cameraFor(size: number, turn: number): View {
  // Moves the centre forward, since arms and legs reach in that direction.
  const ahead = 1 + 14 * Math.sin((turn * Math.PI) / 180);
  const at = [size / 2, size / 2] as const;
  return createView({ target: [ahead, 71, 0], at, pixelsPerCm: size / 192, down: 7 });
}

/** The static background of an exercise. */
export function emptyRoom(size: number, workoutId: string, movement: Movement): string {
  const sheet = new Sheet(size, size);
  const camera = cameraFor(size, turnOf(workoutId, movement));
  drawRoom(sheet, camera, { x: -98, y: 184 });
  drawPlant(sheet, camera, [88, 0, -98], 0.9);
  if (movement.band === 'on floor') drawLooseBand(sheet, camera, [-68, 0, 4]);
  return sheet.toString();
}

/** A person on the chair, as a layer over `emptyRoom`. */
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

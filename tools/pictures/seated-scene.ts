import { type Appearance, instructor } from '@/figure/body/appearance';
import { personSolids } from '@/figure/body/limbs';
import { type Posture, seated } from '@/figure/body/posture';
import { skeleton } from '@/figure/body/skeleton';
import type { View } from '@/figure/body/view';
import { cameraFor } from '@/figure/stage';
import { Sheet } from './drawing/sheet';
import type { Movement } from './movements/movement';
import { chairSolids, drawChair } from './studio/chair';
import { drawLooseBand } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { dimForNight, drawRoom } from './studio/room';
import { drawActor } from './studio/scene';
import { drawShadow } from './studio/shadow';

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

function room(size: number, turn: number): { sheet: Sheet; camera: View } {
  const sheet = new Sheet(size, size);
  const camera = cameraFor(size, turn);
  drawRoom(sheet, camera, { x: -98, y: 184 });
  drawPlant(sheet, camera, [88, 0, -98], 0.9);
  return { sheet, camera };
}

/** Everything that stands still while somebody exercises. */
export function emptyRoom(size: number, workoutId: string, movement: Movement): string {
  const { sheet, camera } = room(size, turnOf(workoutId, movement));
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

/** The room with its chair, where the application itself puts somebody on it. */
export function roomWithChair(size: number, turn: number, time: 'day' | 'night'): string {
  const { sheet, camera } = room(size, turn);
  const { shoulderHalfWidth } = instructor;
  const body = skeleton(seated, { at: [0, 0, 0], turn, shoulderHalfWidth });
  // Arms and legs move, and leave no shadow behind.
  const trunkAndHead = personSolids(body, instructor).slice(0, 2);
  drawShadow(sheet, camera, [...chairSolids([0, 0, 0], turn), ...trunkAndHead]);
  drawChair(sheet, camera, [0, 0, 0], turn);
  if (time === 'night') dimForNight(sheet);
  return sheet.toString();
}

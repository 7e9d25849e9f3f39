import { personSolids } from '@/figure/body/limbs';
import { instructor, type Look } from '@/figure/body/looks';
import { type Posture, seated } from '@/figure/body/posture';
import { skeleton } from '@/figure/body/skeleton';
import type { View } from '@/figure/body/view';
import { cameraFor, type VIEWS } from '@/figure/stage';
import { Sheet } from './drawing/sheet';
import type { Movement } from './movements/movement';
import { chairSolids, drawChair } from './studio/chair';
import { drawLooseBand } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom, putOutLights } from './studio/room';
import { drawActor } from './studio/scene';
import { drawShadow } from './studio/shadow';

/** How far to turn the chair, so that a workout's movements show best. */
const TURNS: Record<string, number> = {
  'chair-legs': -32,
  'taichi-open-close': -16,
  'taichi-cloud-hands': -12,
  'taichi-balance-seated': -30,
  'taichi-breath-flow': -26,
  'band-row-seated': -30,
  'band-press': -36,
  'band-posture': -14,
};

function room(size: number, beside?: number): { sheet: Sheet; camera: View } {
  const sheet = new Sheet(size, size);
  const camera = cameraFor(size, beside);
  drawRoom(sheet, camera, { x: -98, y: 184 });
  drawPlant(sheet, camera, [88, 0, -98], 0.9);
  return { sheet, camera };
}

/** Everything that stands still while somebody exercises. */
export function emptyRoom(size: number, movement: Movement): string {
  const { sheet, camera } = room(size);
  if (movement.band === 'on floor') drawLooseBand(sheet, camera, [-68, 0, 4]);
  return sheet.toString();
}

/** Somebody on the chair, to be laid over the room. */
export function seatedPerson(
  size: number,
  workoutId: string,
  { band }: Movement,
  pose: Posture,
  look: Look = instructor,
): string {
  const sheet = new Sheet(size, size);
  const turn = TURNS[workoutId] ?? -22;
  drawActor(sheet, cameraFor(size), { pose, look, turn, onChair: true, ...(band && { band }) });
  return sheet.toString();
}

/** The room with its chair, where the application itself puts somebody on it. */
export function roomWithChair(
  size: number,
  { turn, beside }: (typeof VIEWS)['front'],
  time: 'day' | 'night',
): string {
  const { sheet, camera } = room(size, beside);
  const { shoulderHalfWidth } = instructor;
  const body = skeleton(seated, { at: [0, 0, 0], turn, shoulderHalfWidth });
  // Arms and legs move, and leave no shadow behind.
  const trunkAndHead = personSolids(body, instructor).slice(0, 2);
  drawShadow(sheet, camera, [...chairSolids([0, 0, 0], turn), ...trunkAndHead]);
  drawChair(sheet, camera, [0, 0, 0], turn);
  if (time === 'night') putOutLights(sheet);
  return sheet.toString();
}

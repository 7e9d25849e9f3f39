import { instructor, type Look } from './body/looks';
import type { Pose } from './body/pose';
import { Sheet } from './drawing/sheet';
import { view } from './drawing/view';
import type { Movement } from './movements/movement';
import { drawLooseBand } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { drawActor } from './studio/scene';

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

const cameraFor = (size: number) =>
  view({ target: [-3, 71, 0], at: [size / 2, size / 2], pixelsPerCm: size / 192, down: 7 });

/** Everything that stands still while somebody exercises. */
export function emptyRoom(size: number, movement: Movement): string {
  const sheet = new Sheet(size, size);
  const camera = cameraFor(size);
  drawRoom(sheet, camera, { x: -98, y: 184 });
  drawPlant(sheet, camera, [88, 0, -98], 0.9);
  if (movement.band === 'on floor') drawLooseBand(sheet, camera, [-68, 0, 4]);
  return sheet.toString();
}

/** Somebody on the chair, to be laid over the room. */
export function seatedPerson(
  size: number,
  workoutId: string,
  { band }: Movement,
  pose: Pose,
  look: Look = instructor,
): string {
  const sheet = new Sheet(size, size);
  const turn = TURNS[workoutId] ?? -22;
  drawActor(sheet, cameraFor(size), { pose, look, turn, onChair: true, ...(band && { band }) });
  return sheet.toString();
}

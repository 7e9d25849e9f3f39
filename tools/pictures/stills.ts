import { type Look, man, woman } from '@/figure/body/looks';
import { view } from '@/figure/body/view';
import { Sheet } from './drawing/sheet';
import { seatedMovements } from './movements';
import { conditioningPostures } from './movements/conditioning';
import { postureAt, tellingMoment } from './movements/movement';
import { picture } from './output/canvas';
import type { Job } from './output/job';
import { emptyRoom, seatedPerson } from './seated-scene';
import { drawMat } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { drawActor } from './studio/scene';

const SIZE = 1254;

const SEATED = ['chair-wakeup', 'chair-core'];

/** The layers of a step's still with the given person in it. */
function seatedLayers(key: string, look: Look): string[] {
  const movement = seatedMovements[key];
  if (!movement) throw new Error(`No movement for ${key}`);
  const pose = postureAt(movement, tellingMoment(movement));
  const [workoutId = ''] = key.split('#');
  return [emptyRoom(SIZE, movement), seatedPerson(SIZE, workoutId, movement, pose, look)];
}

function conditioningLayers(key: string, look: Look): string[] {
  const posture = conditioningPostures[key];
  if (!posture) throw new Error(`No posture for ${key}`);
  const sheet = new Sheet(SIZE, SIZE);
  const camera = view({
    target: [0, 102, 0],
    at: [SIZE / 2, SIZE / 2],
    pixelsPerCm: SIZE / 240,
    down: 7,
  });
  drawRoom(sheet, camera, { x: -112, y: 214 });
  drawPlant(sheet, camera, [104, 0, -100]);
  drawMat(sheet, camera, [0, 0, 0]);
  drawActor(sheet, camera, { ...posture, look, onChair: false });
  return [sheet.toString()];
}

const ofBoth = (key: string, layers: (key: string, look: Look) => string[]): Job[] =>
  Object.entries({ female: woman, male: man }).map(([appearance, look]) => ({
    file: `assets/exercises/realistic/${key.replace('#', `-${appearance}-step-`)}.webp`,
    make: (page) => picture(page, layers(key, look), { type: 'image/webp', quality: 0.9 }),
  }));

export const stills: readonly Job[] = [
  ...Object.keys(seatedMovements)
    .filter((key) => SEATED.some((workoutId) => key.startsWith(`${workoutId}#`)))
    .flatMap((key) => ofBoth(key, seatedLayers)),
  ...Object.keys(conditioningPostures).flatMap((key) => ofBoth(key, conditioningLayers)),
];

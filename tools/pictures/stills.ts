import { type Appearance, man, woman } from './body/appearance';
import { createView } from './body/view';
import { Sheet } from './drawing/sheet';
import { seatedMovements } from './movements';
import { conditioningPostures } from './movements/conditioning';
import { posterMoment, postureAt } from './movements/movement';
import { picture } from './output/canvas';
import type { Job } from './output/job';
import { emptyRoom, seatedPerson } from './seated-scene';
import { drawMat } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { drawActor } from './studio/scene';

const SIZE = 1254;

const SEATED = ['chair-wakeup', 'chair-core'];

/** The layers of a seated step's photograph. */
function seatedLayers(key: string, appearance: Appearance): string[] {
  const movement = seatedMovements[key];
  if (!movement) throw new Error(`No movement for ${key}`);
  const pose = postureAt(movement, posterMoment(movement));
  const [workoutId = ''] = key.split('#');
  return [
    emptyRoom(SIZE, workoutId, movement),
    seatedPerson(SIZE, workoutId, movement, pose, appearance),
  ];
}

function conditioningLayers(key: string, appearance: Appearance): string[] {
  const posture = conditioningPostures[key];
  if (!posture) throw new Error(`No posture for ${key}`);
  const sheet = new Sheet(SIZE, SIZE);
  const camera = createView({
    target: [0, 102, 0],
    at: [SIZE / 2, SIZE / 2],
    pixelsPerCm: SIZE / 240,
    down: 7,
  });
  drawRoom(sheet, camera, { x: -112, y: 214 });
  drawPlant(sheet, camera, [104, 0, -100]);
  drawMat(sheet, camera, [0, 0, 0]);
  drawActor(sheet, camera, { ...posture, appearance, onChair: false });
  return [sheet.toString()];
}

const PEOPLE = { female: woman, male: man };

const still = (
  key: string,
  who: keyof typeof PEOPLE,
  layers: (key: string, appearance: Appearance) => string[],
): Job => ({
  file: `assets/exercises/realistic/${key.replace('#', `-${who}-step-`)}.webp`,
  make: (page) => picture(page, layers(key, PEOPLE[who]), { type: 'image/webp', quality: 0.9 }),
});

const stillsOf = (keys: readonly string[], layers: typeof seatedLayers) =>
  keys.flatMap((key) => (['female', 'male'] as const).map((who) => still(key, who, layers)));

export const stills: readonly Job[] = [
  ...stillsOf(
    Object.keys(seatedMovements).filter((key) => SEATED.some((id) => key.startsWith(`${id}#`))),
    seatedLayers,
  ),
  ...stillsOf(Object.keys(conditioningPostures), conditioningLayers),
];

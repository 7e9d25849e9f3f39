import { instructor, man, woman } from './body/looks';
import type { Pose } from './body/pose';
import { Sheet } from './drawing/sheet';
import { view } from './drawing/view';
import { bandMovements } from './movements/bands';
import { chairMovements } from './movements/chair';
import { conditioningPostures } from './movements/conditioning';
import { type Movement, postureAt, tellingMoment } from './movements/movement';
import { taiChiMovements } from './movements/tai-chi';
import { picture } from './output/canvas';
import { FRAMES_PER_SECOND, fewColours, video } from './output/ffmpeg';
import type { Job } from './output/job';

import { drawLooseBand, drawMat } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { drawActor } from './studio/scene';

const movements: Record<string, Movement> = {
  ...chairMovements,
  ...taiChiMovements,
  ...bandMovements,
};

/** The side that shows a workout's movements best. */
const TURNS: Record<string, number> = {
  'chair-legs': -32,
  'taichi-open-close': -6,
  'taichi-cloud-hands': -12,
  'taichi-balance-seated': -30,
  'taichi-breath-flow': -26,
  'band-row-seated': -30,
  'band-press': -36,
  'band-posture': -14,
};

const CLIP = 720;
const POSTER = 768;
const STILL = 1254;

const FRAME = { type: 'image/jpeg', quality: 0.97 } as const;
const PHOTOGRAPH = { type: 'image/webp', quality: 0.9 } as const;

const workoutOf = (key: string): string => key.split('#')[0] ?? key;
const fileName = (key: string, appearance = ''): string =>
  key.replace('#', `${appearance && `-${appearance}`}-step-`);
const turnOf = (key: string): number => TURNS[workoutOf(key)] ?? -22;

const seatedView = (size: number) =>
  view({ target: [-3, 76, 0], at: [size / 2, size * 0.5], pixelsPerCm: size / 184, down: 7 });

function seatedRoom(size: number, movement: Movement): string {
  const sheet = new Sheet(size, size);
  const camera = seatedView(size);
  drawRoom(sheet, camera, { x: -98, y: 184 });
  drawPlant(sheet, camera, [88, 0, -98], 0.9);
  if (movement.band === 'on floor') drawLooseBand(sheet, camera, [-62, 0, 12]);
  return sheet.toString();
}

function seatedFigure(
  size: number,
  key: string,
  movement: Movement,
  pose: Pose,
  look = instructor,
) {
  const sheet = new Sheet(size, size);
  const { band } = movement;
  const actor = { pose, look, turn: turnOf(key), onChair: true, ...(band && { band }) };
  drawActor(sheet, seatedView(size), actor);
  return sheet.toString();
}

function clip(key: string, movement: Movement): Job {
  const count = Math.round(movement.seconds * FRAMES_PER_SECOND);
  // Begins where the poster stands, which covers it until it plays.
  const start = tellingMoment(movement);
  return {
    file: `assets/exercises/${fileName(key)}.mp4`,
    make: (page) => {
      const room = seatedRoom(CLIP, movement);
      async function* frames() {
        const drawn = new Map<string, Buffer>();
        for (let frame = 0; frame < count; frame += 1) {
          const pose = postureAt(movement, (start + frame / count) % 1);
          const figure = seatedFigure(CLIP, key, movement, pose);
          const known = drawn.get(figure) ?? (await picture(page, [room, figure], FRAME));
          drawn.set(figure, known);
          yield known;
        }
      }
      return video(frames());
    },
  };
}

function poster(key: string, movement: Movement): Job {
  const pose = postureAt(movement, tellingMoment(movement));
  return {
    file: `assets/exercises/${fileName(key)}.png`,
    make: async (page) => {
      const layers = [seatedRoom(POSTER, movement), seatedFigure(POSTER, key, movement, pose)];
      return fewColours(await picture(page, layers, { type: 'image/png' }));
    },
  };
}

const appearances = { female: woman, male: man } as const;

function seatedStills(key: string, movement: Movement): Job[] {
  const pose = postureAt(movement, tellingMoment(movement));
  return Object.entries(appearances).map(([appearance, look]) => ({
    file: `assets/exercises/realistic/${fileName(key, appearance)}.webp`,
    make: (page) =>
      picture(
        page,
        [seatedRoom(STILL, movement), seatedFigure(STILL, key, movement, pose, look)],
        PHOTOGRAPH,
      ),
  }));
}

function conditioningStills(key: string): Job[] {
  const posture = conditioningPostures[key];
  if (!posture) return [];
  return Object.entries(appearances).map(([appearance, look]) => ({
    file: `assets/exercises/realistic/${fileName(key, appearance)}.webp`,
    make: (page) => {
      const sheet = new Sheet(STILL, STILL);
      const camera = view({
        target: [0, 102, 0],
        at: [STILL / 2, STILL / 2],
        pixelsPerCm: STILL / 240,
        down: 7,
      });
      drawRoom(sheet, camera, { x: -112, y: 214 });
      drawPlant(sheet, camera, [104, 0, -100]);
      drawMat(sheet, camera, [0, 0, 0]);
      drawActor(sheet, camera, { ...posture, look, onChair: false });
      return picture(page, [sheet.toString()], PHOTOGRAPH);
    },
  }));
}

export const clips = Object.entries(movements).map(([key, movement]) => clip(key, movement));
export const posters = Object.entries(movements).map(([key, movement]) => poster(key, movement));
export const stills = [
  ...Object.entries(movements)
    .filter(([key]) => ['chair-wakeup', 'chair-core'].includes(workoutOf(key)))
    .flatMap(([key, movement]) => seatedStills(key, movement)),
  ...Object.keys(conditioningPostures).flatMap(conditioningStills),
];

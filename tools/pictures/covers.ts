import { type Look, man, woman } from './body/looks';
import { type Pose, seated, standing } from './body/pose';
import { Sheet } from './drawing/sheet';
import type { Vec } from './drawing/vector';
import { type View, view } from './drawing/view';
import { bandMovements } from './movements/bands';
import { type Movement, postureAt, tellingMoment } from './movements/movement';
import { both } from './movements/parts';
import { taiChiMovements } from './movements/tai-chi';
import { picture } from './output/canvas';
import type { Job } from './output/job';
import { chairSolids, drawChair } from './studio/chair';
import {
  drawDumbbell,
  drawKettlebell,
  drawMat,
  drawRolledMat,
  drawWallBars,
} from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { type Actor, drawActor } from './studio/scene';
import { drawShadow } from './studio/shadow';

const cover = (name: string, sheet: () => Sheet): Job => ({
  file: `assets/studio/${name}.webp`,
  make: (page) => picture(page, [sheet().toString()], { type: 'image/webp', quality: 0.92 }),
});

const posture = (movement: Movement | undefined): Pose =>
  movement ? postureAt(movement, tellingMoment(movement)) : seated;

/**
 * The room with the chair, which stands `across` the picture where the covers are cropped to. The
 * lower corners stay quiet for the caption.
 */
function chairRoom(across: number, draw: (sheet: Sheet, camera: View) => void): Sheet {
  const sheet = new Sheet(1536, 1024);
  const camera = view({
    target: [0, 80, 0],
    at: [sheet.width * across, 500],
    pixelsPerCm: 5.3,
    down: 7,
  });
  const left = (-sheet.width * across) / 5.3;
  drawRoom(sheet, camera, { x: left * 0.62 - 20, y: 196 });
  drawPlant(sheet, camera, [left * 0.62 - 22, 0, -84]);
  draw(sheet, camera);
  return sheet;
}

const onChair = (name: string, across: number, actor: Omit<Actor, 'onChair'>) =>
  cover(name, () =>
    chairRoom(across, (sheet, camera) => drawActor(sheet, camera, { ...actor, onChair: true })),
  );

function trainingRoom(draw: (sheet: Sheet, camera: View) => void): Sheet {
  const sheet = new Sheet(1254, 1254);
  const camera = view({ target: [0, 88, 0], at: [627, 640], pixelsPerCm: 5.7, down: 7 });
  drawRoom(sheet, camera, { x: -112, y: 214 });
  drawWallBars(sheet, camera, 78);
  drawMat(sheet, camera, [0, 0, 4]);
  draw(sheet, camera);
  return sheet;
}

const handsOnHips: Pose = {
  ...standing,
  ...both({
    hand: [20, 101, 4],
    elbow: [1, 0, -0.5],
    fingers: [-0.5, -0.35, 0.8],
    thumb: [-0.2, 0.9, -0.2],
  }),
  footL: [-15, 9, 0],
  footR: [15, 9, 0],
};

const readyToTrain = (name: string, look: Look) =>
  cover(name, () =>
    trainingRoom((sheet, camera) => {
      drawKettlebell(sheet, camera, [-64, 0, 6]);
      drawActor(sheet, camera, { pose: handsOnHips, look, turn: -18, onChair: false });
    }),
  );

const pullApart = posture(bandMovements['band-posture#1']);
const cloudHands = posture(taiChiMovements['taichi-cloud-hands#2']);

export const covers: readonly Job[] = [
  onChair('chair-studio', 0.57, { pose: seated, look: woman, turn: -24 }),
  onChair('chair-studio-male', 0.7, { pose: seated, look: man, turn: -24 }),
  cover('chair-studio-neutral', () =>
    chairRoom(0.7, (sheet, camera) => {
      const at: Vec = [0, 0, 0];
      drawShadow(sheet, camera, chairSolids(at, -28));
      drawChair(sheet, camera, at, -28);
      drawRolledMat(sheet, camera, [62, 0, -60]);
    }),
  ),
  onChair('bands-studio-female', 0.5, {
    pose: pullApart,
    look: woman,
    turn: -14,
    band: 'in front',
  }),
  onChair('bands-studio-male', 0.5, { pose: pullApart, look: man, turn: -14, band: 'in front' }),
  onChair('taichi-studio-female', 0.5, { pose: cloudHands, look: woman, turn: -10 }),
  onChair('taichi-studio-male', 0.5, { pose: cloudHands, look: man, turn: -10 }),
  readyToTrain('conditioning-studio-female', woman),
  readyToTrain('conditioning-studio-male', man),
  cover('conditioning-studio-neutral', () =>
    trainingRoom((sheet, camera) => {
      drawPlant(sheet, camera, [-76, 0, -92], 0.95);
      drawDumbbell(sheet, camera, [-34, 0, -10], 10);
      drawDumbbell(sheet, camera, [4, 0, 12], 10);
      drawKettlebell(sheet, camera, [42, 0, 2]);
    }),
  ),
];

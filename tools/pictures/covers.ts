import { type Appearance, man, woman } from './body/appearance';
import { type Posture, seated, standing } from './body/posture';
import type { Vec } from './body/vector';
import { createView, type View } from './body/view';
import { Sheet } from './drawing/sheet';
import { seatedMovements } from './movements';
import { type Movement, posterMoment, postureAt } from './movements/movement';
import { both } from './movements/parts';
import { picture } from './output/canvas';
import type { Job } from './output/job';
import { chairSolids, drawChair } from './studio/chair';
import { drawDumbbell, drawKettlebell, drawMat, drawWallBars } from './studio/equipment';
import { drawPlant } from './studio/plant';
import { drawRoom } from './studio/room';
import { type Actor, drawActor } from './studio/scene';
import { drawShadow } from './studio/shadow';

const cover = (name: string, sheet: () => Sheet): Job => ({
  file: `assets/studio/${name}.webp`,
  make: (page) => picture(page, [sheet().toString()], { type: 'image/webp', quality: 0.92 }),
});

const posture = (movement: Movement | undefined): Posture =>
  movement ? postureAt(movement, posterMoment(movement)) : seated;

/**
 * The room with the chair at `across`, a fraction of the picture's width that matches the covers'
 * crop. Wide frames show only the upper half, and the caption covers a lower corner.
 */
function chairRoom(
  across: number,
  [eye, pixelsPerCm]: readonly [number, number],
  draw: (sheet: Sheet, camera: View) => void,
): Sheet {
  const sheet = new Sheet(1536, 1024);
  const at = [sheet.width * across, eye] as const;
  const camera = createView({ target: [0, 80, 0], at, pixelsPerCm, down: 7 });
  const left = (-0.62 * at[0]) / pixelsPerCm - 20;
  drawRoom(sheet, camera, { x: left, y: 196 });
  // Scales the 170 cm high plant down to what fits into the picture.
  const size = Math.min(1, (80 + eye / pixelsPerCm) / 170);
  drawPlant(sheet, camera, [left - 2, 0, -84], size);
  draw(sheet, camera);
  return sheet;
}

const onChair = (name: string, across: number, actor: Omit<Actor, 'onChair'>) =>
  cover(name, () =>
    chairRoom(across, [480, 5.3], (sheet, camera) =>
      drawActor(sheet, camera, { ...actor, onChair: true }),
    ),
  );

function trainingRoom(eye: number, draw: (sheet: Sheet, camera: View) => void): Sheet {
  const sheet = new Sheet(1254, 1254);
  const camera = createView({ target: [0, 88, 0], at: [627, eye], pixelsPerCm: 5.5, down: 7 });
  drawRoom(sheet, camera, { x: -112, y: 214 });
  drawWallBars(sheet, camera, 78);
  drawMat(sheet, camera, [0, 0, 4]);
  draw(sheet, camera);
  return sheet;
}

const handsOnHips: Posture = {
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

const readyToTrain = (name: string, appearance: Appearance) =>
  cover(name, () =>
    trainingRoom(570, (sheet, camera) => {
      drawKettlebell(sheet, camera, [-64, 0, 6]);
      drawActor(sheet, camera, { pose: handsOnHips, appearance, turn: -18, onChair: false });
    }),
  );

const pullApart = posture(seatedMovements['band-posture#1']);
const cloudHands = posture(seatedMovements['taichi-cloud-hands#2']);

export const covers: readonly Job[] = [
  onChair('chair-studio', 0.57, { pose: seated, appearance: woman, turn: -24 }),
  onChair('chair-studio-male', 0.7, { pose: seated, appearance: man, turn: -24 }),
  cover('chair-studio-neutral', () =>
    chairRoom(0.56, [240, 4.5], (sheet, camera) => {
      const at: Vec = [0, 0, 0];
      drawShadow(sheet, camera, chairSolids(at, -28));
      drawChair(sheet, camera, at, -28);
    }),
  ),
  onChair('bands-studio-female', 0.5, {
    pose: pullApart,
    appearance: woman,
    turn: -14,
    band: 'between hands',
  }),
  onChair('bands-studio-male', 0.5, {
    pose: pullApart,
    appearance: man,
    turn: -14,
    band: 'between hands',
  }),
  onChair('taichi-studio-female', 0.5, { pose: cloudHands, appearance: woman, turn: -10 }),
  onChair('taichi-studio-male', 0.5, { pose: cloudHands, appearance: man, turn: -10 }),
  readyToTrain('conditioning-studio-female', woman),
  readyToTrain('conditioning-studio-male', man),
  cover('conditioning-studio-neutral', () => {
    // A closer camera, with the equipment in the upper half, which is all that wide frames show.
    const sheet = new Sheet(1254, 1254);
    const camera = createView({ target: [10, 20, 0], at: [740, 540], pixelsPerCm: 7.4, down: 16 });
    drawRoom(sheet, camera, { x: -104, y: 150 });
    drawWallBars(sheet, camera, 62);
    drawPlant(sheet, camera, [-66, 0, -92], 0.66);
    drawMat(sheet, camera, [6, 0, 46], 6);
    drawKettlebell(sheet, camera, [44, 0, 0]);
    drawDumbbell(sheet, camera, [-24, 0, 12], 12);
    drawDumbbell(sheet, camera, [8, 0, 38], -10);
    return sheet;
  }),
];

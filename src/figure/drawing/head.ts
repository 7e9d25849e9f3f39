import type { FigureJoints } from '../skeleton';
import { ellipse, fill, line, merged, type PathShape, placed, type Shape, shifted } from './shapes';

const hair = '#2E2620';
const dark = '#4A362B';

/** Each part of the face around the middle of the head, looking at the viewer. */
const face = [
  fill(
    'skin',
    'M0 -4.85C2.5 -4.85 3.65 -3.1 3.65 -0.9C3.65 2 2.1 4.65 0 4.65C-2.1 4.65 -3.65 2 -3.65 -0.9C-3.65 -3.1 -2.5 -4.85 0 -4.85Z',
  ),
  fill(
    '#6B4630',
    'M3.2 -2.6C3.5 -2.1 3.65 -1.5 3.65 -0.9C3.65 2 2.1 4.65 0 4.65C2.1 3.7 3.5 1 3.2 -2.6Z',
    0.16,
  ),
];
const features = [
  fill(
    '#C4705A',
    'M-2.7 1.7A0.85 0.6 0 1 0 -1 1.7A0.85 0.6 0 1 0 -2.7 1.7ZM1 1.7A0.85 0.6 0 1 0 2.7 1.7A0.85 0.6 0 1 0 1 1.7Z',
    0.14,
  ),
  line(dark, 0.24, 'M-2.3 -0.35Q-1.5 -0.85 -0.7 -0.5M0.7 -0.5Q1.5 -0.85 2.3 -0.35', 0.8),
  line(dark, 0.34, 'M-2.05 0.5Q-1.58 0.1 -1.1 0.5M1.1 0.5Q1.58 0.1 2.05 0.5'),
  line('#8E6347', 0.2, 'M0.1 0.7C0.25 1.2 0.45 1.6 0.1 1.8', 0.7),
  line('#8C4F41', 0.28, 'M-0.85 2.9Q0 3.5 0.85 2.9'),
];
const fringe = [
  fill(
    hair,
    'M-3.9 -0.1C-4.5 -3.6 -3 -6 0.2 -6C3.3 -6 4.5 -3.6 3.9 -0.1C3.85 0.2 3.55 0.2 3.5 -0.1C3.4 -1.2 3.2 -2 2.6 -2.8C0.8 -2.5 -1.1 -2.8 -2.1 -3.6C-2.9 -2.8 -3.4 -1.4 -3.5 -0.1C-3.55 0.2 -3.85 0.2 -3.9 -0.1Z',
  ),
  line(
    '#5A4B40',
    0.2,
    'M-2.5 -4.2C-1.6 -5.1 -0.3 -5.4 0.9 -5.2M-1.1 -4C-0.2 -4.5 1 -4.5 2 -4',
    0.7,
  ),
];
/** The face moves over the head as it turns and nods, and the hair the other way. */
export function head({ head: centre, neck, facing }: FigureJoints): Shape[] {
  const tilt = Math.atan2(centre.x - neck.x, neck.y - centre.y);
  const [cos, sin] = [Math.cos(tilt), Math.sin(tilt)];
  const on = (x: number, y: number) => shifted(centre, x * cos - y * sin, x * sin + y * cos);
  const put = (parts: readonly PathShape[], x: number, y: number, scale = 1): Shape =>
    placed(parts, on(x, y), (tilt * 180) / Math.PI, scale, 1);
  const [turn, nod] = [(facing.head * Math.PI) / 180, (facing.nod * Math.PI) / 180];
  const [aside, ahead, low] = [Math.sin(turn), Math.cos(turn), Math.sin(nod)];
  const turned = Math.abs(aside);
  const behind = aside < 0 ? 1 : -1;
  const ear = (side: number, size: number) =>
    ellipse('skin', on(side * (3.7 - 2.6 * (1 - ahead)), 0.3 - 1.5 * low), 0.75 * size, 1.4 * size);
  return [
    ellipse(hair, on(-1.1 * aside, -2 - 0.2 * low), 4.25, 3.9),
    put(face, 0.4 * aside, 0.5 * low, 1 - 0.07 * turned),
    put(features, 2.5 * aside, 3.4 * low, 0.3 + 0.7 * ahead),
    put(fringe, -0.3 * aside, 1.8 * Math.max(0, low)),
    // A turned head shows the hair behind one ear, and hides the other ear.
    ellipse(hair, on(behind * (4.3 - 0.9 * turned), 0.4 * low - 1), 2 * turned, 2.9),
    merged('skin', ear(behind, 1), ear(-behind, Math.max(0.01, 1 - 1.6 * turned))),
  ];
}

import type { FigureJoints } from '../skeleton';
import { between, fill, frame, line, type PathShape, shifted, xy } from './shapes';
import { volume } from './volume';

export function neckShapes({ neck, head, pelvis }: FigureJoints): PathShape[] {
  const collar = frame(neck, neck, pelvis);
  const chin = frame(head, head, neck);
  return [
    volume(between(neck, head, 0.61), collar(0, 1.4), 1.7, 2.4, 'skin', 0),
    fill('#6B4630', `M${xy(chin(-1.75, 4))}Q${xy(chin(0.4, 8))} ${xy(chin(1.75, 4))}Z`, 0.3),
  ];
}

export function shirt({
  neck,
  pelvis,
  shoulderL,
  shoulderR,
  facing,
  view,
}: FigureJoints): PathShape[] {
  const onSpine = frame(neck, neck, pelvis);
  const turn = (facing.chest * Math.PI) / 180;
  /** Half the breadth of a body that is `wide` from the front and `deep` from the side. */
  const half = (wide: number, deep: number) =>
    Math.hypot(wide * Math.cos(turn), deep * Math.sin(turn));
  const [chest, waist] = [half(9.4, 6.4), half(8.3, 6.2)];
  const hip = view === 'side' ? 7.4 : 8.2;
  const at = (x: number, y: number) => xy(onSpine(x, y));
  const hem = (x: number, y: number) => xy(shifted(pelvis, x, y));
  const down = Math.hypot(pelvis.x - neck.x, pelvis.y - neck.y);
  const outline = [
    `M${at(-2.1, -3.9)}C${at(-3.2, -3)} ${xy(shifted(shoulderL, 3, -2.9))} ${xy(shifted(shoulderL, 0, -2.9))}`,
    `L${at(-chest, 5)}C${at(-chest + 0.4, down * 0.45)} ${at(-waist, down * 0.6)} ${hem(-hip, -1)}`,
    `Q${hem(0, 1.6)} ${hem(hip, -1)}`,
    `C${at(waist, down * 0.6)} ${at(chest - 0.4, down * 0.45)} ${at(chest, 5)}`,
    `L${xy(shifted(shoulderR, 0, -2.9))}C${xy(shifted(shoulderR, -3, -2.9))} ${at(3.2, -3)} ${at(2.1, -3.9)}`,
    `Q${at(0, 1.6)} ${at(-2.1, -3.9)}Z`,
  ];
  return [
    fill('shirt', outline.join('')),
    line(
      '#68746F',
      0.27,
      `M${at(-chest + 2.6, 5)}Q${at(-chest + 3.2, down * 0.5)} ${hem(-hip + 1.4, -3)}`,
      0.48,
    ),
    line('#1A2320', 0.52, `M${hem(-hip + 0.6, -0.7)}Q${hem(0, 1.5)} ${hem(hip - 0.6, -0.7)}`, 0.8),
  ];
}

import { CHAIR, project } from '../skeleton';
import type { RoomColours } from './gradients';
import { fill, line, type PathShape, xy } from './shapes';

const { backTop, seatBottom, floor } = CHAIR;

export const chairFromFront = (room: RoomColours): readonly PathShape[] => [
  line('#4A544D', 1.8, `M35 ${seatBottom}L32 ${floor}M65 ${seatBottom}L68 ${floor}`),
  line(
    '#9AA59A',
    0.42,
    `M35.2 ${seatBottom}L32.2 ${floor - 1}M64.8 ${seatBottom}L67.8 ${floor - 1}`,
  ),
  fill(
    'chair',
    `M33.7 ${backTop + 4}Q33 ${backTop} 38 ${backTop}H62Q67 ${backTop} 66.3 ${backTop + 4}L65.4 61H34.6Z`,
  ),
  line(
    room.backrestHighlight,
    0.35,
    `M36 ${backTop + 5}Q35.6 ${backTop + 2.2} 39 ${backTop + 2.2}H61Q64.4 ${backTop + 2.2} 64 ${backTop + 5}`,
    0.65,
  ),
  fill('chair', 'M31 62Q50 60.6 69 62L70 65.2Q50 67.5 30 65.2Z'),
  line('#55604F', 0.55, 'M31 65Q50 67 69 65'),
];

const side = project('side');
const at = (x: number, y: number, z: number): string => xy(side({ x: 50 + x, y, z }));

/** The same chair, turned to the viewer's left. */
export const chairFromSide = (room: RoomColours): readonly PathShape[] => {
  const legs = [
    [-12, -6],
    [-12, 12],
    [12, -6],
    [12, 12],
  ].map(([x = 0, z = 0]) => `M${at(x, 66, z)}L${at(x * 1.1, 89.5, z * 1.15)}`);
  return [
    line('#4A544D', 1.8, legs.join('')),
    line('#9AA59A', 0.42, legs.join('')),
    fill(
      'chair',
      `M${at(-13, 38, -10)}Q${at(-13.5, 31, -11)} ${at(-9, 31, -11)}L${at(9, 31, -11)}` +
        `Q${at(13.5, 31, -11)} ${at(13, 38, -10)}L${at(12, 63, -7)}L${at(-12, 63, -7)}Z`,
    ),
    line(
      room.backrestHighlight,
      0.35,
      `M${at(-11, 37, -10)}Q${at(-11.3, 33, -11)} ${at(-8, 33, -11)}L${at(8, 33, -11)}Q${at(11.3, 33, -11)} ${at(11, 37, -10)}`,
      0.65,
    ),
    fill(
      'chair',
      `M${at(-13, 63, -8)}L${at(13, 63, -8)}L${at(13, 66, -8)}L${at(14, 66, 14)}L${at(-14, 66, 14)}L${at(-14, 63, 14)}Z`,
    ),
    line('#55604F', 0.55, `M${at(13, 66, -8)}L${at(14, 66, 14)}L${at(-14, 66, 14)}`),
  ];
};

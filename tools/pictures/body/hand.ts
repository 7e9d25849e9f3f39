import { type Ball, hull, limb } from './outline';
import type { Arm } from './skeleton';
import { add, times, type Vec } from './vector';
import type { View } from './view';

/** From index to little finger: the position on the palm, and the length. */
const FINGERS = [
  [2.7, 7],
  [0.9, 8],
  [-0.9, 7.6],
  [-2.6, 6],
] as const;

const KNUCKLES = 7.5;

/** The outlines of a hand with any `grip`, from open to closed. */
export function handShapes(view: View, { wrist, fingers, thumb, palm, grip }: Arm): string[] {
  const at = (forward: number, aside: number, inward = 0): Vec =>
    add(wrist, add(add(times(fingers, forward), times(thumb, aside)), times(palm, inward)));
  const [sin, cos] = [Math.sin(grip * 1.6), Math.cos(grip * 1.6)];
  const finger = ([aside, long]: (typeof FINGERS)[number]): Ball[] => {
    if (grip === 0) {
      return [
        [at(KNUCKLES, aside), 1.15],
        [at(KNUCKLES + long, aside * 1.25), 0.95],
      ];
    }
    // Each finger has two halves; the outer one bends twice as far.
    const half = long / 2;
    const [forward, inward] = [KNUCKLES + half * cos, half * sin];
    const tip = at(forward + half * (cos ** 2 - sin ** 2), aside, inward + half * 2 * sin * cos);
    return [
      [at(KNUCKLES, aside), 1.3],
      [at(forward, aside, inward), 1.3],
      [tip, 1.1],
    ];
  };
  return [
    hull(view, [
      [at(0.5, 0), 2.4],
      [at(KNUCKLES, 1.9), 2],
      [at(KNUCKLES, -1.8), 1.8],
    ]),
    ...FINGERS.map((one) => limb(view, finger(one))),
    limb(view, [
      [at(2, 1.2), 1.7],
      [at(5.5, 4 - grip, 2 * grip), 1.3],
      [at(9 - 2 * grip, 5 - 4 * grip, 4.5 * grip), 1.05 + 0.2 * grip],
    ]),
  ];
}

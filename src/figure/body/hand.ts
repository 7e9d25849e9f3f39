import { limb, wrapped } from './outline';
import type { Arm } from './skeleton';
import { add, times, type Vec } from './vector';
import type { View } from './view';

/** Four fingers from the one beside the thumb: where they leave the palm, and how long they are. */
const FINGERS = [
  [2.7, 7],
  [0.9, 8],
  [-0.9, 7.6],
  [-2.6, 6],
] as const;

/** A hand's outlines, open or closed around something. */
export function handShapes(view: View, { wrist, fingers, thumb, grip }: Arm): string[] {
  const at = (forward: number, aside: number): Vec =>
    add(wrist, add(times(fingers, forward), times(thumb, aside)));
  if (grip > 0.5) {
    const fist = wrapped(view, [
      [at(1, 0), 2.5],
      [at(6, 1.8), 3.1],
      [at(6, -1.8), 2.8],
    ]);
    return [
      fist,
      limb(view, [
        [at(3, 3), 1.6],
        [at(7, 3.6), 1.4],
      ]),
    ];
  }
  return [
    wrapped(view, [
      [at(0.5, 0), 2.4],
      [at(7.5, 1.9), 2],
      [at(7.5, -1.8), 1.8],
    ]),
    ...FINGERS.map(([aside, long]) =>
      limb(view, [
        [at(7.5, aside), 1.15],
        [at(7.5 + long, aside * 1.25), 0.95],
      ]),
    ),
    limb(view, [
      [at(2, 1.2), 1.7],
      [at(5.5, 4), 1.3],
      [at(9, 5), 1.05],
    ]),
  ];
}

import type { Appearance } from './appearance';
import type { Ball } from './outline';
import type { Arm, Leg, Skeleton } from './skeleton';
import { add, along, between, sub, times, unit, type Vec } from './vector';

// Each limb is a row of balls along its bones, from which its outline and its shadow are drawn.

export const upperArmBalls = ({ shoulder, elbow }: Arm, { build }: Appearance): Ball[] => [
  [shoulder, 5 * build],
  [between(shoulder, elbow, 0.6), 4.6 * build],
  [elbow, 4 * build],
];

export const foreArmBalls = ({ elbow, wrist }: Arm, { build }: Appearance): Ball[] => [
  [elbow, 4 * build],
  [between(elbow, wrist, 0.3), 4.1 * build],
  [between(elbow, wrist, 0.75), 3.1 * build],
  [wrist, 2.6 * build],
];

export const sleeveBalls = ({ shoulder, elbow }: Arm, { build }: Appearance): Ball[] => [
  [shoulder, 5.9 * build],
  [between(shoulder, elbow, 0.5), 5.7 * build],
];

export const legBalls = ({ hip, knee, ankle }: Leg, { build }: Appearance): Ball[] => [
  [hip, 9.6 * build + 0.6],
  [between(hip, knee, 0.4), 9 * build + 0.4],
  [between(hip, knee, 0.85), 7.2 * build],
  [knee, 6.6 * build],
  [between(knee, ankle, 0.3), 6.4 * build],
  [between(knee, ankle, 0.92), 4.6 * build],
];

export function shoeBalls({ knee, ankle, toes }: Leg): { upper: Ball[]; sole: Ball[] } {
  const down = unit(add([0, -1, 0], times(unit(sub(ankle, knee)), 0.3)));
  const heel = add(add(ankle, times(toes, -3)), times(down, 4.5));
  const [ball, tip] = [add(heel, times(toes, 13.5)), add(heel, times(toes, 18.5))];
  const lower = (point: Vec): Vec => add(point, times(down, 1.7));
  return {
    upper: [
      [add(ankle, times(down, 1)), 3.9],
      [heel, 3.9],
      [ball, 3.9],
      [tip, 3],
    ],
    sole: [
      [lower(heel), 3.5],
      [lower(ball), 3.7],
      [lower(tip), 2.8],
    ],
  };
}

export const pelvisBalls = ({ pelvis, hips }: Skeleton, { build }: Appearance): Ball[] =>
  [-1, 1].flatMap((side): Ball[] => [
    [add(pelvis, along(hips, [side * 7, 0, 0])), 10 * build + 0.5],
    [add(pelvis, along(hips, [side * 6, 9, 0])), 8.5 * build],
  ]);

/** The parts of a person that cast a shadow. */
export function personSolids(body: Skeleton, appearance: Appearance): (readonly Ball[])[] {
  const chest = add(body.neck, times(body.chest.up, -12));
  const pairs = (balls: readonly Ball[]) =>
    balls.slice(1).map((ball, index): Ball[] => [balls[index] ?? ball, ball]);
  return [
    [...pelvisBalls(body, appearance), [chest, 15 * appearance.build]],
    [[body.skull, 10]],
    ...body.legs.flatMap((leg) => [...pairs(legBalls(leg, appearance)), shoeBalls(leg).upper]),
    ...body.arms.flatMap((arm) => [
      ...pairs(upperArmBalls(arm, appearance)),
      ...pairs(foreArmBalls(arm, appearance)),
    ]),
  ];
}

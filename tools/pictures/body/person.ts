import type { Appearance } from './appearance';
import { handShapes } from './hand';
import { drawHead } from './head';
import {
  foreArmBalls,
  legBalls,
  pelvisBalls,
  shoeBalls,
  sleeveBalls,
  upperArmBalls,
} from './limbs';
import { type Ball, hull, limb } from './outline';
import type { Painter } from './painter';
import type { Arm, Leg, Skeleton } from './skeleton';
import { shirtShapes } from './trunk';
import { add, along, between, length, sub, times } from './vector';
import type { View } from './view';

/** Drawing steps for an object that a person holds, called between the parts of the body. */
export type HeldObject = {
  behind?: () => void;
  onLegs?: () => void;
  onLap?: () => void;
  inHands?: () => void;
  inFront?: () => void;
};

const byDepth = <T>(parts: readonly T[], depth: (part: T) => number): T[] =>
  [...parts].sort((a, b) => depth(a) - depth(b));

/** Draws a person from back to front. */
export function drawPerson(
  painter: Painter,
  view: View,
  body: Skeleton,
  appearance: Appearance,
  held: HeldObject = {},
): void {
  const cm = view(body.waist).scale;
  const below: string[] = [];

  const shade = (shapes: readonly string[]) => {
    if (below.length > 0) painter.shadow(shapes, below, cm);
  };
  const part = (fill: string, shapes: readonly string[], joins?: readonly string[]) => {
    painter.solid(fill, shapes, { round: 2.2 * cm, shade: 0.42, light: 0.2 }, joins);
    below.push(...shapes);
  };

  const pelvis = hull(view, pelvisBalls(body, appearance));
  const sleeves = body.arms.map((arm) => limb(view, sleeveBalls(arm, appearance)));
  const shirt = shirtShapes(view, body, appearance);

  // In a side view the trunk hides the far arm, and one leg partly hides the other.
  const fromSide = Math.abs(body.hips.right[2]) > 0.65;
  const legs = byDepth(body.legs, ({ hip, knee }) => between(hip, knee, 0.5)[2]);

  const drawLeg = (leg: Leg) => {
    const { upper, sole } = shoeBalls(leg);
    const trousers = limb(view, legBalls(leg, appearance));
    shade([hull(view, upper), trousers]);
    part('#6F7A74', [hull(view, sole)]);
    part('#E9E7DF', [hull(view, upper)]);
    const isFar = fromSide && leg === legs[0];
    part(isFar ? appearance.trousersFar : appearance.trousers, [trousers], [pelvis]);
  };
  const drawTrunk = () => {
    part(appearance.top, shirt, sleeves);
    const throat = add(body.neck, along(body.chest, [0, -0.5, 2]));
    const nape = add(body.skull, along(body.head, [0, -7, -1.5]));
    const width = 4.6 * Math.sqrt(appearance.build);
    const breast = hull(view, [[add(throat, times(body.chest.up, -6)), 6]]);
    const collar = limb(view, [
      [throat, width + 0.9],
      [add(throat, times(body.chest.up, 3)), width + 0.9],
    ]);
    painter.inside(shirt.join(''), () =>
      painter.solid(appearance.top, [collar], { round: 0.8 * cm, shade: 0.5, light: 0.1 }),
    );
    const neck = limb(view, [
      [throat, width],
      [nape, width],
    ]);
    part(appearance.skin, [neck], [breast]);
  };
  const drawArm = (arm: Arm) => {
    const hand = handShapes(view, arm);
    const upper = limb(view, upperArmBalls(arm, appearance));
    const foreArm = foreArmBalls(arm, appearance);
    // An arm that points at the viewer is drawn in front of its sleeve.
    const { shoulder, elbow } = arm;
    const ahead = (elbow[2] - shoulder[2]) / length(sub(elbow, shoulder));
    const bare = Math.min(1, Math.max(0, (ahead - 0.45) / 0.35));
    const start: Ball = [
      between(elbow, shoulder, 0.16 * bare),
      (4 + 0.8 * bare) * appearance.build,
    ];
    const lower = [limb(view, [start, ...foreArm]), ...hand];
    part(appearance.skin, [upper], lower);
    part(appearance.top, [limb(view, sleeveBalls(arm, appearance))], shirt);
    // Without the elbow, where the forearm would shade its own upper arm.
    shade([limb(view, foreArm.slice(2)), ...hand]);
    part(appearance.skin, lower, [upper]);
  };

  const arms = byDepth(body.arms, ({ shoulder }) => shoulder[2]);
  // The trunk also hides an arm that swings back.
  const behind = arms.slice(0, 1).filter(({ wrist }) => fromSide || wrist[2] < body.waist[2] - 12);
  behind.forEach(drawArm);
  held.behind?.();
  for (const leg of legs) drawLeg(leg);
  held.onLegs?.();
  drawTrunk();
  // A raised thigh is in front of the shirt, which otherwise covers the lap.
  for (const leg of legs.slice(1)) {
    if (leg.knee[1] > leg.hip[1] + 8)
      part(appearance.trousers, [limb(view, legBalls(leg, appearance).slice(1))], [pelvis]);
  }
  held.onLap?.();
  shade([hull(view, [[add(body.skull, along(body.head, [0, -6.5, 1])), 5]])]);
  drawHead(painter, view, body, appearance);
  held.inHands?.();
  arms.filter((arm) => !behind.includes(arm)).forEach(drawArm);
  held.inFront?.();
}

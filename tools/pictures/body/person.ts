import { type Ball, limb, wrapped } from '../drawing/outline';
import { outlines, px, type Sheet } from '../drawing/sheet';
import { add, along, between, length, sub, times } from '../drawing/vector';
import type { View } from '../drawing/view';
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
import type { Look } from './looks';
import type { Arm, Leg, Skeleton } from './skeleton';
import { shirtShapes } from './trunk';

/** What a person wears or holds, drawn between the parts of the body. */
export type Held = {
  behind?: () => void;
  onLegs?: () => void;
  inHands?: () => void;
  inFront?: () => void;
};

export function drawPerson(
  sheet: Sheet,
  view: View,
  body: Skeleton,
  look: Look,
  held: Held = {},
): void {
  const cm = view(body.waist).scale;
  const below: string[] = [];

  /** A soft shadow on the parts of the body that lie behind. */
  const shade = (shapes: readonly string[]) => {
    if (below.length === 0) return;
    const moved = `transform="translate(${px(0.8 * cm)} ${px(1.4 * cm)})"`;
    const cast = `<g filter="${sheet.blur(1.6 * cm)}" opacity="0.3" fill="#1A1210" ${moved}>`;
    sheet.add(`<g clip-path="${sheet.clip(...below)}">${cast}${outlines(shapes)}</g></g>`);
  };
  /** `joins` are neighbours of the same stuff: a part has no edge where it runs on into them. */
  const part = (fill: string, shapes: readonly string[], joins: readonly string[] = []) => {
    const solid = sheet.solid(fill, [...shapes, ...joins], 2.2 * cm, 0.42, 0.2);
    sheet.add(joins.length ? `<g clip-path="${sheet.clip(...shapes)}">${solid}</g>` : solid);
    below.push(...shapes);
  };

  const pelvis = wrapped(view, pelvisBalls(body, look));
  const sleeves = body.arms.map((arm) => wrapped(view, sleeveBalls(arm, look)));
  const shirt = shirtShapes(view, body, look);

  const drawLeg = (leg: Leg) => {
    const { upper, sole } = shoeBalls(leg);
    const trousers = limb(view, legBalls(leg, look));
    shade([wrapped(view, upper), trousers]);
    part('#6F7A74', [wrapped(view, sole)]);
    part('#E9E7DF', [wrapped(view, upper)]);
    part(look.trousers, [trousers], [pelvis]);
  };
  const drawTrunk = () => {
    part(look.top, shirt, sleeves);
    const throat = add(body.neck, along(body.chest, [0, -0.5, 2]));
    const nape = add(body.skull, along(body.head, [0, -7, -1.5]));
    const width = 4.6 * Math.sqrt(look.build);
    const breast = wrapped(view, [[add(throat, times(body.chest.up, -6)), 6]]);
    const collar = limb(view, [
      [throat, width + 0.9],
      [add(throat, times(body.chest.up, 3)), width + 0.9],
    ]);
    sheet.add(
      `<g clip-path="${sheet.clip(...shirt)}">${sheet.solid(look.top, [collar], 0.8 * cm, 0.5, 0.1)}</g>`,
    );
    part(
      look.skin,
      [
        limb(view, [
          [throat, width],
          [nape, width],
        ]),
      ],
      [breast],
    );
  };
  const drawArm = (arm: Arm) => {
    const hand = handShapes(view, arm);
    const upper = limb(view, upperArmBalls(arm, look));
    const foreArm = foreArmBalls(arm, look);
    // An arm that points at the viewer comes out in front of its sleeve.
    const { shoulder, elbow } = arm;
    const ahead = (elbow[2] - shoulder[2]) / length(sub(elbow, shoulder));
    const bare = Math.min(1, Math.max(0, (ahead - 0.45) / 0.35));
    const start: Ball = [between(elbow, shoulder, 0.16 * bare), (4 + 0.8 * bare) * look.build];
    const lower = [limb(view, [start, ...foreArm]), ...hand];
    part(look.skin, [upper], lower);
    part(look.top, [wrapped(view, sleeveBalls(arm, look))], shirt);
    // Not at the elbow, where the arm only goes on.
    shade([limb(view, foreArm.slice(2)), ...hand]);
    part(look.skin, lower, [upper]);
  };

  const byDepth = <T>(parts: readonly T[], depth: (part: T) => number) =>
    [...parts].sort((a, b) => depth(a) - depth(b));
  const arms = byDepth(body.arms, ({ shoulder }) => shoulder[2]);
  // From the side the trunk hides the far arm, and otherwise an arm that swings back.
  const fromSide = Math.abs(body.hips.right[2]) > 0.65;
  const behind = arms.slice(0, 1).filter(({ wrist }) => fromSide || wrist[2] < body.waist[2] - 12);
  behind.forEach(drawArm);
  held.behind?.();
  byDepth(body.legs, ({ hip, knee }) => between(hip, knee, 0.5)[2]).forEach(drawLeg);
  held.onLegs?.();
  drawTrunk();
  shade([wrapped(view, [[add(body.skull, along(body.head, [0, -5, 3])), 6]])]);
  drawHead(sheet, view, body, look);
  held.inHands?.();
  arms.filter((arm) => !behind.includes(arm)).forEach(drawArm);
  held.inFront?.();
}

import type { Held } from '../body/person';
import type { Arm, Leg, Skeleton } from '../body/skeleton';
import { curve, path, seen } from '../drawing/outline';
import { type Sheet, stroke } from '../drawing/sheet';
import {
  across,
  add,
  along,
  between,
  cross,
  length,
  sub,
  times,
  unit,
  type Vec,
} from '../drawing/vector';
import type { View } from '../drawing/view';

/** Where the resistance band runs during an exercise. */
export type BandPlace = 'in front' | 'under feet' | 'behind back' | 'above knees' | 'on floor';

const [RUBBER, EDGE] = ['#E2A544', '#A8701F'];

/** Centimetres between the hands when the band is neither slack nor stretched. */
const LENGTH = 62;

const fist = ({ wrist, fingers }: Arm): Vec => add(wrist, times(fingers, 5));
const sole = ({ ankle, toes }: Leg, aside: number): Vec =>
  add(ankle, add(times(toes, 6), [aside, -7.5, 0]));

export function drawBand(sheet: Sheet, view: View, points: readonly Vec[], width = 2.6): void {
  const cm = view(points[0] ?? [0, 0, 0]).scale;
  const line = curve(seen(view, points));
  sheet.add(stroke(line, EDGE, width * cm), stroke(line, RUBBER, (width - 0.8) * cm));
}

/** Half of the loop around both thighs, from the outside of one over (or under) to the other. */
function aroundThighs({ legs, hips }: Skeleton, over: 1 | -1, part: number): Vec[] {
  return legs.flatMap(({ hip, knee }, index) => {
    const thigh = unit(sub(knee, hip));
    const out = across(hips.right, thigh);
    const up = cross(thigh, out);
    const side = index === 0 ? -1 : 1;
    const round = [-15, 15, 45, 70, 90].map((degrees): Vec => {
      const angle = (degrees * Math.PI) / 180;
      const around = add(times(out, side * Math.cos(angle)), times(up, over * Math.sin(angle)));
      return add(between(hip, knee, part), times(around, 7.4));
    });
    return index === 0 ? round : round.reverse();
  });
}

/** Draws the band of an exercise in between the parts of the body that hold it. */
export function heldBand(sheet: Sheet, view: View, body: Skeleton, place: BandPlace): Held {
  const draw = (points: readonly Vec[], width?: number) => drawBand(sheet, view, points, width);
  const [left, right] = body.arms;
  switch (place) {
    case 'in front': {
      const [l, r] = [fist(left), fist(right)];
      const inward = times(unit(sub(r, l)), 3.4);
      const [a, b] = [add(l, inward), sub(r, inward)];
      const slack = Math.max(0, LENGTH - length(sub(b, a))) * 0.32;
      const hanging = [0, 0.7, 1, 0.7, 0].map((part, index) =>
        add(between(a, b, [0, 0.2, 0.5, 0.8, 1][index] ?? 0), [0, -slack * part, 0]),
      );
      return { inFront: () => draw(hanging) };
    }
    case 'under feet': {
      const [l, r] = body.legs;
      return {
        behind: () => draw([sole(l, -4), sole(r, 4)]),
        inHands: () => {
          draw([fist(left), sole(l, -4)]);
          draw([fist(right), sole(r, 4)]);
        },
      };
    }
    case 'behind back': {
      // The ribs are an oval; the band is lost to sight where its outline is.
      const { chest, neck } = body;
      const [x, z] = [14.5 ** 2 * chest.right[0], 9.5 ** 2 * chest.front[0]];
      const edge = Math.hypot(x / 14.5, z / 9.5);
      const rib = (side: number) =>
        add(neck, along(chest, [(side * x) / edge, -22, (side * z) / edge]));
      const strands = [
        { arm: left, side: -1 },
        { arm: right, side: 1 },
      ].map(
        ({ arm, side }) =>
          () =>
            draw([fist(arm), rib(side)]),
      );
      // The chest hides the end of the far one.
      const [far, near] = left.shoulder[2] < right.shoulder[2] ? strands : [strands[1], strands[0]];
      return { ...(far && { onLegs: far }), ...(near && { inHands: near }) };
    }
    case 'above knees': {
      const strap = (over: 1 | -1) => {
        const edges = [
          ...aroundThighs(body, over, 0.92),
          ...aroundThighs(body, over, 0.76).reverse(),
        ];
        const cm = view(body.pelvis).scale;
        sheet.add(sheet.solid(RUBBER, [path(seen(view, edges))], 0.6 * cm, 0.35, 0.2));
      };
      return { behind: () => strap(-1), onLegs: () => strap(1) };
    }
    case 'on floor':
      return {};
  }
}

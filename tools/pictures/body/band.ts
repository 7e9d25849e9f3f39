import { curve, hull, projectPoints } from './outline';
import type { Painter } from './painter';
import type { HeldObject } from './person';
import type { Arm, Leg, Skeleton } from './skeleton';
import { across, add, along, between, cross, length, sub, times, unit, type Vec } from './vector';
import type { View } from './view';

/** Where the resistance band runs during an exercise. */
export type BandPlace =
  | 'between hands'
  | 'under thighs'
  | 'under feet'
  | 'under one foot'
  | 'behind back'
  | 'above knees'
  | 'around ankle'
  | 'to the front'
  | 'to one side'
  | 'on floor';

/** The position of the post that holds the band, relative to the chair and its direction. */
const POSTS = { 'to the front': [0, 0, 88], 'to one side': [-80, 0, 4] } as const;

const [RUBBER, EDGE] = ['#E2A544', '#A8701F'];

/** The band's length at rest, in centimetres. */
const LENGTH = 40;

const fist = ({ wrist, fingers }: Arm): Vec => add(wrist, times(fingers, 5));
const sole = ({ ankle, toes }: Leg, aside: number): Vec =>
  add(ankle, add(times(toes, 6), [aside, -7.5, 0]));

export function drawBand(painter: Painter, view: View, points: readonly Vec[], width = 2.6): void {
  const cm = view(points[0] ?? [0, 0, 0]).scale;
  const line = curve(projectPoints(view, points));
  painter.line(line, EDGE, width * cm);
  painter.line(line, RUBBER, (width - 0.8) * cm);
}

/** The upper (1) or the lower half (-1) of a loop around both thighs. */
function aroundThighs({ legs, hips }: Skeleton, over: 1 | -1): Vec[] {
  return legs.flatMap(({ hip, knee }, index) => {
    const thigh = unit(sub(knee, hip));
    const out = across(hips.right, thigh);
    const up = cross(thigh, out);
    const side = index === 0 ? -1 : 1;
    const round = [-15, 15, 45, 70, 90].map((degrees): Vec => {
      const angle = (degrees * Math.PI) / 180;
      const around = add(times(out, side * Math.cos(angle)), times(up, over * Math.sin(angle)));
      return add(between(hip, knee, 0.84), times(around, 7.4));
    });
    return index === 0 ? round : round.reverse();
  });
}

/** A free-standing post. */
function drawPost(painter: Painter, view: View, at: Vec): void {
  const up = (x: number, y: number): Vec => add(at, [x, y, 0]);
  const form = { round: 1.5 * view(at).scale, shade: 0.35, light: 0.35 };
  const foot = hull(view, [
    [up(-13, 1.5), 1.5],
    [up(13, 1.5), 1.5],
    [up(0, 4), 2],
  ]);
  const stake = hull(view, [
    [up(0, 4), 2],
    [up(0, 124), 1.8],
  ]);
  painter.solid('#B48C62', [foot, stake], form);
}

/** The band of an exercise, as drawing steps between the parts of the body. */
export function heldBand(
  painter: Painter,
  view: View,
  body: Skeleton,
  place: BandPlace,
): HeldObject {
  const draw = (points: readonly Vec[], width?: number) => drawBand(painter, view, points, width);
  const [left, right] = body.arms;
  switch (place) {
    case 'between hands': {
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
      // The chest is an ellipse, and the band disappears behind its outline.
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
      // The far strand is drawn before the trunk, which hides its end.
      const [far, near] = left.shoulder[2] < right.shoulder[2] ? strands : [strands[1], strands[0]];
      return { ...(far && { onLegs: far }), ...(near && { inHands: near }) };
    }
    case 'above knees': {
      const strap = (over: 1 | -1) => draw(aroundThighs(body, over), 4.6);
      return { behind: () => strap(-1), onLap: () => strap(1) };
    }
    case 'under thighs': {
      const under = ({ hip, knee }: Leg, side: number) =>
        add(between(hip, knee, 0.55), along(body.facing, [side * 5, -7.5, 0]));
      const [l, r] = body.legs;
      const far = () => draw([fist(left), under(l, -1)]);
      const near = () => draw([fist(right), under(r, 1)]);
      // In a side view the trunk hides the end of the far strand.
      return Math.abs(body.facing.right[2]) > 0.5
        ? { onLegs: far, inHands: near }
        : { inHands: () => [far, near].map((strand) => strand()) };
    }
    case 'under one foot': {
      const foot = sole(body.legs[0], 0);
      return { inHands: () => [left, right].map((arm) => draw([fist(arm), foot])) };
    }
    case 'around ankle': {
      const { knee, ankle } = body.legs[0];
      const shin = unit(sub(ankle, knee));
      const loop = add(ankle, times(shin, -5));
      const across = times(cross(shin, [0, 0, 1]), 4.8);
      const chairLeg = add(body.at, along(body.facing, [-21, 8, 19]));
      return {
        behind: () => draw([loop, chairLeg]),
        onLegs: () => draw([sub(loop, across), add(loop, across)]),
      };
    }
    case 'to the front':
    case 'to one side': {
      const post = add(body.at, along(body.facing, POSTS[place]));
      const knot = add(post, [0, 94, 0]);
      return {
        inFront: () => {
          drawPost(painter, view, post);
          for (const arm of [left, right]) draw([fist(arm), knot]);
        },
      };
    }
    case 'on floor':
      return {};
  }
}

import type { Ball } from '../body/outline';
import { between, type Vec } from '../body/vector';
import type { View } from '../body/view';
import { flatHull } from '../drawing/flat-hull';
import { outlines, type Sheet } from '../drawing/sheet';

/** The shadow's offset to the side and to the back, per centimetre of height. */
const [ASIDE, BEHIND] = [0.5, -0.28];

const cast = ([[x, y, z], radius]: Ball): Ball => {
  const height = Math.max(0, y);
  return [[x + height * ASIDE, 0, z + height * BEHIND], radius];
};

/** How close a ball is to the floor: 1 if it touches it, 0 from ten centimetres above. */
const touch = ([[, y], radius]: Ball): number => Math.min(1, Math.max(0, 1 - (y - radius) / 10));

/** The contact shadow right under a solid, which shrinks as the solid is lifted. */
function footprint(balls: readonly Ball[]): Ball[] {
  const [first, ...others] = balls;
  if (!first) return [];
  const lowest = others.reduce((best, ball) => (touch(ball) > touch(best) ? ball : best), first);
  if (touch(lowest) === 0) return [];
  return balls.map((ball): Ball => {
    const [x, , z]: Vec = between(lowest[0], ball[0], touch(ball));
    return [[x, 0, z], (ball[1] + 0.5) * touch(ball)];
  });
}

/** Draws the shadows of solids on the floor. */
export function drawShadow(sheet: Sheet, view: View, solids: readonly (readonly Ball[])[]): void {
  const cm = view([0, 0, 0]).scale;
  const paint = (shapes: readonly (readonly Ball[])[], opacity: number, blur: number) => {
    const paths = shapes.filter((balls) => balls.length > 0).map((balls) => flatHull(view, balls));
    return `<g fill="#4A3522" opacity="${opacity}" filter="${sheet.blur(blur * cm)}">${outlines(paths)}</g>`;
  };
  sheet.add(
    paint(
      solids.map((balls) => balls.map(cast)),
      0.24,
      3.2,
    ),
    paint(solids.map(footprint), 0.3, 1.2),
  );
}

import type { Appearance } from './appearance';
import { curve, hull, type Point } from './outline';
import type { Skeleton } from './skeleton';
import { add, along, between, type Frame, times, type Vec } from './vector';
import type { View } from './view';

/** The two outline points of an elliptical cross-section of the trunk. */
function girth(view: View, centre: Vec, frame: Frame, wide: number, deep: number): [Point, Point] {
  const spot = view(centre);
  const above = view(add(centre, frame.up));
  const size = Math.max(1e-6, Math.hypot(above.x - spot.x, above.y - spot.y));
  const normal: Point = [(spot.y - above.y) / size, (above.x - spot.x) / size];
  const reach = (axis: Vec, by: number): number => {
    const end = view(add(centre, times(axis, by)));
    return (end.x - spot.x) * normal[0] + (end.y - spot.y) * normal[1];
  };
  const half = Math.hypot(reach(frame.right, wide), reach(frame.front, deep));
  return [
    [spot.x - normal[0] * half, spot.y - normal[1] * half],
    [spot.x + normal[0] * half, spot.y + normal[1] * half],
  ];
}

/** The outlines of the shirt without its sleeves. */
export function shirtShapes(view: View, body: Skeleton, appearance: Appearance): string[] {
  const { pelvis, waist, neck, hips, chest } = body;
  const breadth = appearance.shoulderHalfWidth / 17;
  const onSpine = (part: number) => between(waist, neck, part);
  const levels = [
    girth(view, add(pelvis, times(hips.up, 1)), hips, 15.6 * appearance.hips, 11.5),
    girth(view, add(pelvis, times(hips.up, 9)), hips, 14.8 * appearance.hips, 10.8),
    girth(view, onSpine(0.12), chest, 13.8 * breadth, 10),
    girth(view, onSpine(0.45), chest, 15 * breadth, 11),
    girth(view, onSpine(0.7), chest, 15.8 * breadth, 10.8),
    girth(view, onSpine(0.88), chest, 13.5 * breadth, 8),
  ];
  const hem = view(add(pelvis, along(hips, [0, -1.5, 11])));
  const outline = curve(
    [
      ...levels.map(([, right]) => right).reverse(),
      [hem.x, hem.y],
      ...levels.map(([left]) => left),
    ],
    true,
  );
  const yokes = body.arms.map(({ shoulder }) =>
    hull(view, [
      [shoulder, 5.9 * appearance.build],
      [add(neck, times(chest.up, -4)), 6],
      [add(neck, times(chest.up, -14)), 8],
    ]),
  );
  return [outline, ...yokes];
}

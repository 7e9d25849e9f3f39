/** Centimetres: x to the viewer's right, y up from the floor, z toward the viewer. */
export type Vec = readonly [x: number, y: number, z: number];

export const add = (a: Vec, b: Vec): Vec => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const sub = (a: Vec, b: Vec): Vec => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const times = (a: Vec, n: number): Vec => [a[0] * n, a[1] * n, a[2] * n];
export const dot = (a: Vec, b: Vec): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const length = (a: Vec): number => Math.hypot(...a);
export const between = (a: Vec, b: Vec, part: number): Vec => add(a, times(sub(b, a), part));

export function unit(a: Vec): Vec {
  return times(a, 1 / Math.max(1e-6, length(a)));
}

export function cross(a: Vec, b: Vec): Vec {
  return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
}

/** The unit vector of the part of `a` that is perpendicular to `axis`. */
export function across(a: Vec, axis: Vec): Vec {
  return unit(sub(a, times(axis, dot(a, axis))));
}

/** The axes of a part of the body. */
export type Frame = { right: Vec; up: Vec; front: Vec };

export const upright: Frame = { right: [1, 0, 0], up: [0, 1, 0], front: [0, 0, 1] };

/** Converts a vector from a frame's axes to the room's. */
export function along(frame: Frame, [x, y, z]: Vec): Vec {
  return add(add(times(frame.right, x), times(frame.up, y)), times(frame.front, z));
}

/** Rotates a frame, in degrees: forward, sideways and around toward its own right. */
export function turned(frame: Frame, [forward, side, turn]: Vec): Frame {
  const spin = (a: Vec, b: Vec, degrees: number): [Vec, Vec] => {
    const [cos, sin] = [Math.cos((degrees * Math.PI) / 180), Math.sin((degrees * Math.PI) / 180)];
    return [add(times(a, cos), times(b, sin)), sub(times(b, cos), times(a, sin))];
  };
  let { right, up, front } = frame;
  [up, front] = spin(up, front, forward);
  [up, right] = spin(up, right, side);
  [front, right] = spin(front, right, turn);
  return { right, up, front };
}

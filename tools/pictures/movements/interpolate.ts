/**
 * Interpolates a value between the keyframes of a cycle of length 1, smoothly and without overshoot
 * (a monotone cubic spline).
 */
export function interpolateCyclic(
  times: readonly number[],
  values: readonly number[],
  now: number,
): number {
  const count = times.length;
  const wrap = (index: number) => (index + count) % count;
  const span = (index: number) => {
    const [from = 0, to = 0] = [times[wrap(index)], times[wrap(index + 1)]];
    return to > from ? to - from : to - from + 1;
  };
  const rise = (index: number) =>
    ((values[wrap(index + 1)] ?? 0) - (values[wrap(index)] ?? 0)) / span(index);
  const slope = (index: number) => {
    const [before, after] = [rise(index - 1), rise(index)];
    return before * after <= 0 ? 0 : (2 * before * after) / (before + after);
  };
  const found = times.findIndex((time) => time > now);
  const from = wrap((found < 0 ? count : found) - 1);
  const long = span(from);
  const since = now - (times[from] ?? 0);
  const t = (since < 0 ? since + 1 : since) / long;
  const [a = 0, b = 0] = [values[from], values[wrap(from + 1)]];
  return (
    a * (1 + 2 * t) * (1 - t) ** 2 +
    b * (3 - 2 * t) * t ** 2 +
    long * (slope(from) * t * (1 - t) ** 2 - slope(from + 1) * t ** 2 * (1 - t))
  );
}

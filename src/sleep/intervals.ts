/** From one instant to another, in ms. */
export type Interval = { startT: number; endT: number };

export const lengthOf = ({ startT, endT }: Interval) => endT - startT;

/** How long both last together, in ms. */
export function overlap(a: Interval, b: Interval): number {
  return Math.max(0, Math.min(a.endT, b.endT) - Math.max(a.startT, b.startT));
}

export const contains = (outer: Interval, inner: Interval) =>
  outer.startT <= inner.startT && inner.endT <= outer.endT;

/** Their parts in the span; what has none there is left out, as is what ends before it starts. */
export function clip(intervals: readonly Interval[], span: Interval): Interval[] {
  return intervals
    .filter((interval) => overlap(interval, span) > 0)
    .map(({ startT, endT }) => ({
      startT: Math.max(startT, span.startT),
      endT: Math.min(endT, span.endT),
    }));
}

/** Those that overlap or touch become one; the earliest comes first. */
export function union(intervals: readonly Interval[]): Interval[] {
  const merged: Interval[] = [];
  for (const { startT, endT } of [...intervals].sort((a, b) => a.startT - b.startT)) {
    const last = merged.at(-1);
    if (last && startT <= last.endT) last.endT = Math.max(last.endT, endT);
    else merged.push({ startT, endT });
  }
  return merged;
}

/** In ms, of intervals that do not overlap; of their parts in the span, when one is given. */
export function duration(intervals: readonly Interval[], span?: Interval): number {
  return intervals.reduce(
    (total, interval) => total + (span ? overlap(interval, span) : lengthOf(interval)),
    0,
  );
}

/** The first of the longest. */
export function longest(intervals: readonly Interval[]): Interval | null {
  return intervals.reduce<Interval | null>(
    (found, interval) => (found && lengthOf(found) >= lengthOf(interval) ? found : interval),
    null,
  );
}

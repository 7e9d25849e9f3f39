/** Times are in ms. */
export type Interval = { startT: number; endT: number };

export const lengthOf = ({ startT, endT }: Interval) => endT - startT;

/** Length of the common part, in ms. */
export function overlap(a: Interval, b: Interval): number {
  return Math.max(0, Math.min(a.endT, b.endT) - Math.max(a.startT, b.startT));
}

export const contains = (outer: Interval, inner: Interval) =>
  outer.startT <= inner.startT && inner.endT <= outer.endT;

/** Cuts the intervals to the span. Those outside it, or without a length, are dropped. */
export function clip(intervals: readonly Interval[], span: Interval): Interval[] {
  return intervals
    .filter((interval) => overlap(interval, span) > 0)
    .map(({ startT, endT }) => ({
      startT: Math.max(startT, span.startT),
      endT: Math.min(endT, span.endT),
    }));
}

/** Merges intervals that overlap or touch. The result is sorted. */
export function union(intervals: readonly Interval[]): Interval[] {
  const merged: Interval[] = [];
  for (const { startT, endT } of [...intervals].sort((a, b) => a.startT - b.startT)) {
    const last = merged.at(-1);
    if (last && startT <= last.endT) last.endT = Math.max(last.endT, endT);
    else merged.push({ startT, endT });
  }
  return merged;
}

/** Total length in ms of intervals that do not overlap, or of their parts in the span. */
export function duration(intervals: readonly Interval[], span?: Interval): number {
  return intervals.reduce(
    (total, interval) => total + (span ? overlap(interval, span) : lengthOf(interval)),
    0,
  );
}

/** Of equally long intervals, the first. */
export function longest(intervals: readonly Interval[]): Interval | null {
  return intervals.reduce<Interval | null>(
    (found, interval) => (found && lengthOf(found) >= lengthOf(interval) ? found : interval),
    null,
  );
}

import { roundTo } from '@/store/rounding';

/** The SVG paths of a curve between two gaps: the line, and the area between it and the base. */
export type CurvePath = { line: string; area: string };

/** A part of the night that the curve passes at one height; null leaves a gap. */
type CurvePart = { from: number; to: number; y: number | null };

type CurveFrame = {
  /** The end of the last part; the night begins at 0. */
  total: number;
  width: number;
  baseY: number;
  /** How far a bend reaches from one part to the next, up to 0.5. */
  bend: number;
};

const rounded = (value: number) => roundTo(value, 2);

type Run = { from: number; to: number; y: number }[];

/**
 * A curve through the middle of each part, level there and at its ends, with a path for each run of
 * parts between two gaps. Time runs from right to left.
 */
export function curvePaths(parts: readonly CurvePart[], frame: CurveFrame): CurvePath[] {
  const runs: Run[] = [[]];
  for (const { from, to, y } of parts) {
    if (y === null) runs.push([]);
    else runs.at(-1)?.push({ from, to, y });
  }
  return runs.flatMap((run) => pathOf(run, frame));
}

function pathOf(run: Run, { total, width, baseY, bend }: CurveFrame): CurvePath[] {
  const xOf = (moment: number) => rounded(width * (1 - moment / total));
  const [first] = run;
  const last = run.at(-1);
  if (!first || !last) return [];
  const [startX, startY, endX] = [xOf(first.from), rounded(first.y), xOf(last.to)];
  let before = { x: xOf((first.from + first.to) / 2), y: startY };
  let line = `M${startX} ${startY}L${before.x} ${startY}`;
  for (const { from, to, y: height } of run.slice(1)) {
    const x = xOf((from + to) / 2);
    const y = rounded(height);
    const reach = (before.x - x) * bend;
    line += `C${rounded(before.x - reach)} ${before.y} ${rounded(x + reach)} ${y} ${x} ${y}`;
    before = { x, y };
  }
  line += `L${endX} ${before.y}`;
  const base = rounded(baseY);
  return [{ line, area: `${line}L${endX} ${base}L${startX} ${base}Z` }];
}

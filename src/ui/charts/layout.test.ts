import { describe, expect, test } from 'vitest';
import { barChartLayout, chartTimeX, ringArc, withoutOverlap } from './layout';
import { type LinePoint, lineChartLayout, type ReferenceBand } from './line-layout';

describe('bars', () => {
  test.each([
    { bars: 0, barWidth: 312, first: 4, labels: [0] },
    { bars: 7, barWidth: 37.714, first: 278.286, labels: [0, 1, 2, 3, 4, 5, 6] },
    { bars: 14, barWidth: 16.457, first: 300.343, labels: [0, 2, 4, 6, 8, 10, 12, 13] },
    { bars: 30, barWidth: 7.68, first: 310.827, labels: [0, 5, 10, 15, 20, 25, 29] },
  ])('$bars bars start at the right and have at most 8 labels', (expected) => {
    const layout = barChartLayout(expected.bars);
    const all = Array.from({ length: Math.max(1, expected.bars) }, (_, bar) => bar);
    expect(layout.barWidth).toBeCloseTo(expected.barWidth, 2);
    expect(layout.x(0)).toBeCloseTo(expected.first, 2);
    expect(all.filter(layout.showLabel)).toEqual(expected.labels);
  });

  test('start at the left in the other direction', () => {
    const fromRight = barChartLayout(7);
    const fromLeft = barChartLayout(7, 320, 'ltr');
    expect(fromLeft.x(0)).toBeCloseTo(fromRight.x(6));
    expect(fromLeft.labelX(1)).toBeCloseTo(fromRight.labelX(5));
  });

  test('keep the outermost labels inside the drawing', () => {
    expect(barChartLayout(30).labelX(0)).toBe(308);
    expect(barChartLayout(30).labelX(29)).toBe(12);
  });
});

test.each([
  { fontSize: 11, labels: '10 11 12 13' },
  { fontSize: 17, labels: '11 13' },
])('labels of size $fontSize leave out overlapping ones', ({ fontSize, labels }) => {
  const bars = barChartLayout(14);
  const all = [10, 11, 12, 13].map((bar) => ({ text: String(bar), x: bars.labelX(bar) }));
  const kept = withoutOverlap(all, fontSize).map(({ text }) => text);
  expect(kept.join(' ')).toBe(labels);
});

test.each([
  { when: 'the earliest, from the right', t: 10, direction: 'rtl', x: 302 },
  { when: 'the latest, from the right', t: 20, direction: 'rtl', x: 18 },
  { when: 'the earliest, from the left', t: 10, direction: 'ltr', x: 18 },
] as const)('x is $x for $when', ({ t, direction, x }) => {
  expect(chartTimeX(t, 10, 20, 320, 18, direction)).toBe(x);
});

test.each([
  { ratio: 0.25, end: [91, 48], largeArc: 0 },
  { ratio: 0.5, end: [48, 91], largeArc: 0 },
  { ratio: 0.75, end: [5, 48], largeArc: 1 },
])('a ring at $ratio runs clockwise from the top', ({ ratio, end, largeArc }) => {
  const numbers =
    ringArc(96, 10, ratio)
      .match(/[\d.e-]+/g)
      ?.map(Number) ?? [];
  const [startX, startY, , , , large, clockwise, endX, endY] = numbers;
  expect([startX, startY, large, clockwise]).toEqual([48, 5, largeArc, 1]);
  expect(endX).toBeCloseTo(end[0] ?? 0);
  expect(endY).toBeCloseTo(end[1] ?? 0);
});

describe('a line', () => {
  const point = (t: number, value: number, breakBefore = false): LinePoint => ({
    key: String(t),
    t,
    value,
    breakBefore,
  });

  test('is interrupted at a gap', () => {
    const points = [point(0, 1), point(1, 2), point(2, 3, true), point(3, 2), point(4, 1)];
    const { segments } = lineChartLayout(points, 160);
    expect(segments.map((path) => path.match(/[ML]/g)?.length)).toEqual([2, 3]);
  });

  test('with a hundred points has dots only for the newest and for isolated ones', () => {
    const points = Array.from({ length: 100 }, (_, t) => point(t, t % 7, t === 40 || t === 41));
    expect(lineChartLayout(points, 160).dots.map(({ t }) => t)).toEqual([40, 99]);
    expect(lineChartLayout(points.slice(0, 30), 160).dots).toHaveLength(30);
  });

  test('reaches every value, also a single high one among hundreds', () => {
    const { segments, points } = lineChartLayout(
      Array.from({ length: 400 }, (_, t) => point(t, t === 200 ? 90 : 70)),
      160,
    );
    expect(segments.join().split(' L ')).toContain(`${points[200]?.x} ${points[200]?.y}`);
  });

  test('puts a single point, and equal values, in the middle of the plot', () => {
    expect(lineChartLayout([point(5, 70)], 160).points[0]).toMatchObject({ x: 302, y: 76 });
    const equal = lineChartLayout([point(0, 70), point(1, 70)], 160);
    expect(equal.points.map(({ y }) => y)).toEqual([76, 76]);
  });

  test('makes room for the reference band, and omits one with a single limit', () => {
    const points = [point(0, 5), point(1, 6)];
    const layout = (band: ReferenceBand) => lineChartLayout(points, 160, 'rtl', band);
    const { band } = layout({ low: 4, high: 10 });
    expect(band?.y).toBeGreaterThan(12);
    expect((band?.y ?? 0) + (band?.height ?? 0)).toBeLessThan(140);
    expect(layout({ low: 7, high: 7 }).band?.height).toBe(2);

    const half = layout({ high: 10 });
    expect(half.band).toBeNull();
    expect(half.points[1]?.y).toBeGreaterThan(80);
  });
});

import { describe, expect, test } from 'vitest';
import type { LabResultRecord } from './lab-results';
import { buildTrend, compareLastTwo } from './lab-trends';

const percent = { originalUnit: '%', normalizedUnit: '%' };

function result(sampledAt: string, value: number, change: Partial<LabResultRecord> = {}) {
  return {
    id: `${sampledAt}-${value}`,
    ownerId: 'dana',
    documentId: 'doc',
    reportVersion: 1,
    analyteId: 'hba1c',
    sampledAt,
    originalValue: value,
    ...percent,
    sign: null,
    normalizedValue: value,
    conversionBasis: null,
    referenceLow: null,
    referenceHigh: null,
    labFlag: null,
    labName: 'מעבדה',
    method: null,
    reviewStatus: 'confirmed',
    confirmedAt: null,
    ...change,
  } satisfies LabResultRecord;
}

const unconverted = { originalUnit: 'mmol/mol', normalizedValue: null, normalizedUnit: null };

describe('a trend', () => {
  test('has the confirmed results of its analyte, oldest first', () => {
    const trend = buildTrend(
      [
        result('2026-08-12', 5.7),
        result('2026-05-15', 5.4),
        result('2026-06-01', 9, { reviewStatus: 'draft' }),
        result('2026-07-01', 95, { analyteId: 'glucose' }),
      ],
      'hba1c',
    );

    expect(trend.points.map(({ value }) => value)).toEqual([5.4, 5.7]);
    expect(trend).toMatchObject({ unit: '%', note: 'ok', segments: [{ from: 0, to: 1 }] });
  });

  test.each([
    { when: 'only drafts exist', results: [result('2026-01-01', 5, { reviewStatus: 'draft' })] },
    { when: 'nothing exists', results: [] },
  ])('is empty when $when', ({ results }) => {
    expect(buildTrend(results, 'hba1c')).toMatchObject({ points: [], segments: [], note: 'empty' });
  });

  test.each([
    {
      when: 'the unit',
      change: unconverted,
      flags: [[], [], ['unit'], ['unit']],
      segments: [
        { from: 0, to: 1 },
        { from: 2, to: 2 },
        { from: 3, to: 3 },
      ],
      note: 'mixed-units',
    },
    {
      when: 'the sign',
      change: { sign: '<' },
      flags: [[], [], ['sign'], ['sign']],
      segments: [
        { from: 0, to: 1 },
        { from: 2, to: 2 },
        { from: 3, to: 3 },
      ],
      note: 'ok',
    },
    {
      when: 'the laboratory and its method',
      change: { labName: 'אחרת', method: 'HPLC' },
      flags: [[], [], ['lab', 'method'], ['lab', 'method']],
      segments: [{ from: 0, to: 3 }],
      note: 'ok',
    },
    {
      when: 'the laboratory, to an unknown one,',
      change: { labName: null },
      flags: [[], [], ['lab'], ['lab']],
      segments: [{ from: 0, to: 3 }],
      note: 'ok',
    },
  ])('flags the third result when $when changes', ({ change, flags, segments, note }) => {
    const trend = buildTrend(
      [
        result('2026-01-01', 5.1),
        result('2026-02-01', 5.2),
        result('2026-03-01', 5.3, change),
        result('2026-04-01', 5.4),
      ],
      'hba1c',
    );

    expect(trend.points.map(({ changeFlags }) => changeFlags)).toEqual(flags);
    expect(trend.segments).toEqual(segments);
    expect(trend.note).toBe(note);
  });
});

test.each([
  { values: [200, 180], absolute: -20, percent: -10 },
  { values: [9, 5.6, 5.7], absolute: 0.1, percent: 1.8 },
  { values: [0, 3], absolute: 3, percent: 0 },
])('from $values the last change is $absolute, $percent%', ({ values, absolute, percent }) => {
  const results = values.map((value, index) => result(`2026-0${index + 1}-01`, value));

  expect(compareLastTwo(buildTrend(results, 'hba1c'))).toMatchObject({
    deltaAbsolute: absolute,
    deltaPercent: percent,
    toDate: `2026-0${values.length}-01`,
  });
});

test('there is no last change with one result, or when the last is not comparable', () => {
  const first = result('2026-01-01', 5.4);
  const other = result('2026-02-01', 36, unconverted);

  expect(compareLastTwo(buildTrend([first], 'hba1c'))).toBeNull();
  expect(compareLastTwo(buildTrend([first, other], 'hba1c'))).toBeNull();
});

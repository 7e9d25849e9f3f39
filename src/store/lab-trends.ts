import { ANALYTES, type AnalyteId, isAnalyteId } from './analytes';
import { getLabResults, type LabResultRecord } from './lab-results';
import { roundTo } from './rounding';
import type { Store } from './types';

/** What differs from the previous measurement. */
type LabChange = 'unit' | 'lab' | 'method' | 'sign';

export type LabPoint = {
  resultId: string;
  sampledAt: string;
  value: number;
  unit: string;
  /** Whether the value can be compared with the previous one. */
  comparable: boolean;
  changeFlags: readonly LabChange[];
  sign: string | null;
  /** As in the report. Not shown on a screen yet. */
  originalValue: number;
  originalUnit: string;
};

export type LabTrend = {
  analyteId: AnalyteId;
  unit: string;
  points: readonly LabPoint[];
  /** Index ranges of comparable points, which a line may join. Both ends are included. */
  segments: readonly { from: number; to: number }[];
  note: 'empty' | 'single-point' | 'mixed-units' | 'ok';
};

/** In the canonical unit, or in the report's own where no conversion is known. */
const measured = (result: LabResultRecord): { value: number; unit: string } => ({
  value: result.normalizedValue ?? result.originalValue,
  unit: result.normalizedUnit || result.originalUnit,
});

function changesBetween(previous: LabResultRecord, result: LabResultRecord): LabChange[] {
  const changes: LabChange[] = [];
  if (measured(previous).unit !== measured(result).unit) changes.push('unit');
  if (previous.labName !== result.labName) changes.push('lab');
  if (previous.method !== result.method) changes.push('method');
  if (previous.sign || result.sign) changes.push('sign');
  return changes;
}

function segmentsOf(points: readonly LabPoint[]) {
  const starts = points.flatMap((point, index) =>
    index === 0 || !point.comparable ? [index] : [],
  );
  return starts.map((from, index) => ({ from, to: (starts[index + 1] ?? points.length) - 1 }));
}

function noteOf(points: readonly LabPoint[]): LabTrend['note'] {
  if (points.length === 0) return 'empty';
  if (points.length === 1) return 'single-point';
  return new Set(points.map(({ unit }) => unit)).size > 1 ? 'mixed-units' : 'ok';
}

const bySampleDay = (a: LabResultRecord, b: LabResultRecord) =>
  Number(a.sampledAt > b.sampledAt) - Number(a.sampledAt < b.sampledAt);

export function buildTrend(results: readonly LabResultRecord[], analyteId: AnalyteId): LabTrend {
  const confirmed = results.filter(
    (result) => result.analyteId === analyteId && result.reviewStatus === 'confirmed',
  );
  const points = confirmed.sort(bySampleDay).map((result, index, taken): LabPoint => {
    const previous = taken[index - 1];
    const { value, unit } = measured(result);
    const changeFlags = previous ? changesBetween(previous, result) : [];
    return {
      resultId: result.id,
      sampledAt: result.sampledAt,
      value,
      unit,
      comparable: !changeFlags.includes('unit') && !changeFlags.includes('sign'),
      changeFlags,
      sign: result.sign,
      originalValue: result.originalValue,
      originalUnit: result.originalUnit,
    };
  });
  return {
    analyteId,
    unit: ANALYTES[analyteId].canonicalUnit,
    points,
    segments: segmentsOf(points),
    note: noteOf(points),
  };
}

export async function getLabTrends(store: Store, ownerId: string): Promise<LabTrend[]> {
  const results = await getLabResults(store, ownerId);
  const known = new Set(results.map(({ analyteId }) => analyteId));
  return [...known].filter(isAnalyteId).map((id) => buildTrend(results, id));
}

export function compareLastTwo(trend: LabTrend) {
  const [previous, last] = trend.points.slice(-2);
  if (!previous || !last?.comparable) return null;
  const change = last.value - previous.value;
  return {
    deltaAbsolute: roundTo(change, 2),
    // Not shown on a screen yet.
    deltaPercent: previous.value === 0 ? 0 : roundTo((change / previous.value) * 100, 1),
    fromDate: previous.sampledAt,
    toDate: last.sampledAt,
  };
}

import { ANALYTE_IDS, ANALYTES, type AnalyteId } from './analytes';
import { getLabResults, type LabResultRecord } from './lab-results';
import { toCanonicalUnit } from './lab-values';
import { roundTo } from './rounding';
import type { Store } from './types';

/** What is different from the measurement before. */
type LabChange = 'unit' | 'lab' | 'method' | 'sign';

export type LabPoint = {
  resultId: string;
  sampledAt: string;
  value: number;
  unit: string;
  /** Whether the value can be compared with the measurement before. */
  comparable: boolean;
  changeFlags: readonly LabChange[];
  sign: string | null;
  originalValue: number;
  originalUnit: string;
};

export type LabTrend = {
  analyteId: AnalyteId;
  unit: string;
  points: readonly LabPoint[];
  /** Runs of points that a line may join; both ends belong to the run. */
  segments: readonly { from: number; to: number }[];
  note: 'empty' | 'single-point' | 'mixed-units' | 'ok';
};

/** In the canonical unit where it is known, also by more names than when the value was saved. */
function measured(result: LabResultRecord): { value: number; unit: string } {
  const { analyteId, originalValue, originalUnit, normalizedValue, normalizedUnit } = result;
  if (normalizedValue !== null && normalizedUnit) {
    return { value: normalizedValue, unit: normalizedUnit };
  }
  const canonical = toCanonicalUnit(analyteId, originalValue, originalUnit);
  return canonical ?? { value: originalValue, unit: originalUnit };
}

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

/** By the day of the sample. Of one day, what was written down last comes last. */
function inOrder(results: readonly LabResultRecord[]): LabResultRecord[] {
  const order = ({ sampledAt, confirmedAt, id }: LabResultRecord) =>
    `${sampledAt} ${confirmedAt ?? ''} ${id}`;
  return [...results].sort((a, b) => (order(a) < order(b) ? -1 : 1));
}

export function buildTrend(results: readonly LabResultRecord[], analyteId: AnalyteId): LabTrend {
  const points = inOrder(
    results.filter(
      (result) => result.analyteId === analyteId && result.reviewStatus === 'confirmed',
    ),
  ).map((result, index, taken): LabPoint => {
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
  return ANALYTE_IDS.filter((id) => known.has(id)).map((id) => buildTrend(results, id));
}

export function compareLastTwo(trend: LabTrend) {
  const [previous, last] = trend.points.slice(-2);
  if (!previous || !last?.comparable) return null;
  const change = last.value - previous.value;
  return {
    deltaAbsolute: roundTo(change, 2),
    deltaPercent: previous.value === 0 ? 0 : roundTo((change / previous.value) * 100, 1),
    fromDate: previous.sampledAt,
    toDate: last.sampledAt,
  };
}

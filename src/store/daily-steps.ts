import { MINUTE_MS } from '@/platform/time-units';
import type { HealthMetric, HealthSample, HealthSource, SourceKind } from '@/steps/types';
import { type DateKey, dateKeyOf } from './days';

/** From most to least trusted. */
export const DEFAULT_SOURCE_PRIORITY: readonly SourceKind[] = [
  'manual',
  'watch',
  'band',
  'phone',
  'app',
];

/** Why a sample does not count; the key of the text that explains it. */
type RemovalReason =
  | 'health.dedupe.duplicateImport'
  | 'health.dedupe.supersededRevision'
  | 'health.dedupe.deletedAtSource'
  | 'health.dedupe.overlappingSource';

type Removal = { sample: HealthSample; reasonKey: RemovalReason };
type Deduplicated = { kept: HealthSample[]; removed: Removal[] };

type DailyAggregate = {
  date: DateKey;
  metric: HealthMetric;
  value: number;
  unit: string;
  sources: HealthSource[];
  sampleCount: number;
  skippedCount: number;
  lastReceivedAt: string | null;
};

type Period = { startAt: string; endAt: string };

const overlap = (a: Period, b: Period) => a.startAt < b.endAt && b.startAt < a.endAt;

/** Instants are ISO texts of one form, which sort as text. */
export const byStart = (a: Period, b: Period) =>
  Number(a.startAt > b.startAt) - Number(a.startAt < b.startAt);

/** Keeps the newest revision of each record, unless its source has deleted it. */
export function dedupeBySourceRecord(samples: readonly HealthSample[]): Deduplicated {
  const held = new Map<string, HealthSample>();
  const removed: Removal[] = [];
  for (const sample of samples) {
    const { ownerId, metric, source, sourceRecordId } = sample;
    const identity = `${ownerId}|${metric}|${source.sourceId}|${sourceRecordId}`;
    const known = held.get(identity);
    if (known && known.revision >= sample.revision) {
      removed.push({ sample, reasonKey: 'health.dedupe.duplicateImport' });
      continue;
    }
    if (known) removed.push({ sample: known, reasonKey: 'health.dedupe.supersededRevision' });
    held.set(identity, sample);
  }
  const kept: HealthSample[] = [];
  for (const sample of held.values()) {
    if (sample.deletedAtSource) {
      removed.push({ sample, reasonKey: 'health.dedupe.deletedAtSource' });
    } else {
      kept.push(sample);
    }
  }
  return { kept: kept.sort(byStart), removed };
}

/** Where sources overlap in time, keeps the sample of the one with the higher priority. */
export function resolveOverlappingSources(
  samples: readonly HealthSample[],
  priority: readonly SourceKind[] = DEFAULT_SOURCE_PRIORITY,
): Deduplicated {
  const rank = ({ source }: HealthSample) => {
    const place = priority.indexOf(source.kind);
    return place < 0 ? priority.length : place;
  };
  const kept = new Set<HealthSample>();
  const removed: Removal[] = [];
  // In the order of their start, so that a sample which has ended overlaps none that follow.
  let running: HealthSample[] = [];
  for (const sample of [...samples].sort((a, b) => byStart(a, b) || rank(a) - rank(b))) {
    running = running.filter(({ endAt }) => endAt > sample.startAt);
    const place = running.findIndex(
      (other) =>
        other.metric === sample.metric &&
        other.source.sourceId !== sample.source.sourceId &&
        overlap(other, sample),
    );
    const rival = running[place];
    if (rival && rank(sample) >= rank(rival)) {
      removed.push({ sample, reasonKey: 'health.dedupe.overlappingSource' });
      continue;
    }
    kept.add(sample);
    if (rival) {
      kept.delete(rival);
      running[place] = sample;
      removed.push({ sample: rival, reasonKey: 'health.dedupe.overlappingSource' });
    } else {
      running.push(sample);
    }
  }
  return { kept: [...kept].sort(byStart), removed };
}

/** One total per day, after deduplication. A sample counts for the day it starts on. */
export function aggregateDaily(
  samples: readonly HealthSample[],
  metric: HealthMetric,
  timeZone: string,
  priority: readonly SourceKind[] = DEFAULT_SOURCE_PRIORITY,
): DailyAggregate[] {
  const records = dedupeBySourceRecord(samples.filter((sample) => sample.metric === metric));
  const sources = resolveOverlappingSources(records.kept, priority);

  const dayOf = ({ startAt }: HealthSample) => dateKeyOf(new Date(startAt), timeZone);
  const days = new Map<DateKey, HealthSample[]>();
  for (const sample of sources.kept) {
    const date = dayOf(sample);
    days.set(date, [...(days.get(date) ?? []), sample]);
  }
  const skippedDays = [...records.removed, ...sources.removed].map(({ sample }) => dayOf(sample));

  return [...days]
    .map(([date, kept]) => ({
      date,
      metric,
      value: Math.round(kept.reduce((sum, { value }) => sum + value, 0) * 100) / 100,
      unit: kept[0]?.unit ?? '',
      sources: [...new Map(kept.map(({ source }) => [source.sourceId, source])).values()],
      sampleCount: kept.length,
      skippedCount: skippedDays.filter((day) => day === date).length,
      lastReceivedAt:
        kept
          .map(({ receivedAt }) => receivedAt)
          .sort()
          .at(-1) ?? null,
    }))
    .sort((a, b) => (a.date < b.date ? -1 : 1));
}

type ManualEntry = { startAt: string; durationMinutes: number; mergedWithSampleId?: string | null };
type DeviceReading = Period & { source: Pick<HealthSource, 'kind'> };

/**
 * Manual activities that overlap with device samples. Which of them counts is the user's choice.
 */
export function findManualDeviceOverlaps<Entry extends ManualEntry, Reading extends DeviceReading>(
  entries: readonly Entry[],
  readings: readonly Reading[],
) {
  return entries
    .filter(({ mergedWithSampleId }) => !mergedWithSampleId)
    .flatMap((manual) => {
      const end = new Date(Date.parse(manual.startAt) + manual.durationMinutes * MINUTE_MS);
      const period = { startAt: manual.startAt, endAt: end.toISOString() };
      return readings
        .filter((device) => device.source.kind !== 'manual' && overlap(period, device))
        .map((device) => ({
          manual,
          device,
          options: ['keep-manual', 'keep-device', 'keep-both-separate'] as const,
          reasonKey: 'health.overlap.manualAndDevice' as const,
        }));
    });
}

/** Not used by a screen yet. */
export function convertsToSteps(activityType: string): boolean {
  return activityType === 'walk' || activityType === 'run';
}

/** Always null: steps are not estimated from a duration. Not used by a screen yet. */
export function stepsFromManualActivity(_activity: { type: string }): null {
  return null;
}

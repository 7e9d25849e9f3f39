import type { HealthSample } from '@/steps/types';
import { aggregateDaily } from './daily-steps';
import { addDays, type DateKey, dateKeyOf, endOfZonedDay, startOfZonedDay } from './days';
import { judgeReading, mergeMeters } from './step-source-choice';
import type { HealthSampleRow } from './tables/steps';
import type { Change, LockedStore, Store } from './types';

export type DailyStepsEntry = {
  value: number;
  /** Names of the sources that contributed. */
  sources: string[];
  skipped: number;
  lastSyncAt: string | null;
};

type Identity = Pick<HealthSampleRow, 'ownerId' | 'metric' | 'sourceId' | 'sourceRecordId'>;

const rowId = ({ ownerId, metric, sourceId, sourceRecordId }: Identity) =>
  `health:${JSON.stringify([ownerId, metric, sourceId, sourceRecordId])}`;

const idOf = (sample: HealthSample) => rowId({ ...sample, sourceId: sample.source.sourceId });

/** The first versions left out owner and metric, so that two owners' rows could collide. */
const olderIdOf = ({ source, sourceRecordId }: HealthSample) =>
  `${source.sourceId}:${sourceRecordId}`;

function toRow(sample: HealthSample, timezone: string): HealthSampleRow {
  const { ownerId, metric, sourceRecordId, source, startAt, endAt, value, unit } = sample;
  return {
    id: idOf(sample),
    ownerId,
    metric,
    sourceRecordId,
    sourceId: source.sourceId,
    sourceKind: source.kind,
    sourceName: source.displayName,
    sourceVersion: source.version,
    startAt,
    endAt,
    value,
    unit,
    receivedAt: sample.receivedAt,
    timezone,
    revision: sample.revision,
    deletedAtSource: sample.deletedAtSource ? 1 : 0,
    provenance: source.kind,
  };
}

function toSample(row: HealthSampleRow): HealthSample {
  const { id, ownerId, metric, sourceRecordId, startAt, endAt, value, unit, receivedAt } = row;
  return {
    id,
    ownerId,
    metric,
    sourceRecordId,
    source: {
      sourceId: row.sourceId,
      kind: row.sourceKind,
      displayName: row.sourceName,
      version: row.sourceVersion || null,
    },
    startAt,
    endAt,
    value,
    unit,
    receivedAt,
    revision: row.revision ?? 1,
    deletedAtSource: row.deletedAtSource === 1,
  };
}

const isSameRecord = (row: HealthSampleRow, sample: HealthSample) =>
  row.ownerId === sample.ownerId &&
  row.metric === sample.metric &&
  row.sourceId === sample.source.sourceId &&
  row.sourceRecordId === sample.sourceRecordId;

/** The part of a day that a recording counted before it began anew, as a record of its own. */
function asOwnRecord(row: HealthSampleRow): HealthSampleRow {
  const part = { ...row, sourceRecordId: `${row.sourceRecordId} until ${row.endAt}` };
  return { ...part, id: rowId(part) };
}

type Import = { rows: HealthSampleRow[]; olderId?: string };

/** The rows to write for the samples, which `stored` then holds. */
function importsOf(
  samples: readonly HealthSample[],
  stored: Map<string, HealthSampleRow>,
  timezone: string,
): Import[] {
  const imports: Import[] = [];
  for (const sample of samples) {
    const incoming = toRow(sample, timezone);
    const current = stored.get(incoming.id);
    const found = stored.get(olderIdOf(sample));
    const older = found && isSameRecord(found, sample) ? found : undefined;
    const known = older && !(current && current.revision >= older.revision) ? older : current;
    const verdict = known ? judgeReading(known, sample) : 'replaces';
    if (verdict === 'no news' && !older) continue;

    const row = known && verdict === 'no news' ? { ...known, id: incoming.id } : incoming;
    const before = known && verdict === 'goes on' ? [asOwnRecord(known)] : [];
    stored.set(row.id, row);
    if (older) stored.delete(older.id);
    imports.push({ rows: [...before, row], olderId: older?.id });
  }
  return imports;
}

function write(store: LockedStore, imports: readonly Import[]): Promise<void> {
  const olderIds = imports.flatMap(({ olderId }) => olderId ?? []);
  const moved: Change[] =
    olderIds.length > 0 ? [{ from: 'health_sample', where: { id: olderIds } }] : [];
  return store.change([
    { into: 'health_sample', rows: imports.flatMap(({ rows }) => rows) },
    ...moved,
  ]);
}

/**
 * After a journey the source tells the days before it once more, cut by the clock of the new place: a
 * walk in the evening would count for the next day as well. Of those, only the days are kept that
 * their owner lived here, such as that of the landing.
 */
async function livedInThisZone(
  store: LockedStore,
  samples: readonly HealthSample[],
  timezone: string,
): Promise<readonly HealthSample[]> {
  const starts = samples.map(({ startAt }) => startAt).sort();
  const [from = '', to = from] = [starts[0], starts.at(-1)];
  const ownerId = samples.map((sample) => sample.ownerId);
  const rows = await store.all('health_sample', {
    where: { ownerId, metric: 'steps' },
    between: { column: 'startAt', from, to },
  });
  const dayIn = (zone: string, instant: string) => dateKeyOf(new Date(instant), zone);
  const isFromHere = (row: HealthSampleRow) => !row.timezone || row.timezone === timezone;
  const lastElsewhere = rows
    .filter((row) => !isFromHere(row))
    .map((row) => dayIn(row.timezone, row.startAt))
    .sort()
    .at(-1);
  if (!lastElsewhere) return samples;
  const livedHere = new Set(rows.filter(isFromHere).map((row) => dayIn(timezone, row.startAt)));
  return samples.filter(({ startAt, receivedAt }) => {
    const date = dayIn(timezone, startAt);
    return date > lastElsewhere || date === dayIn(timezone, receivedAt) || livedHere.has(date);
  });
}

/** Stores each record once, in its newest reading; returns how many samples brought news. */
export async function syncHealthSamples(
  store: LockedStore,
  given: readonly HealthSample[],
  timezone: string,
): Promise<number> {
  const samples = await livedInThisZone(store, given, timezone);
  if (samples.length === 0) return 0;
  const ids = samples.flatMap((sample) => [idOf(sample), olderIdOf(sample)]);
  const rows = await store.all('health_sample', { where: { id: ids } });
  const stored = new Map(rows.map((row) => [row.id, row]));
  const mismatch = samples.findIndex((sample) => {
    const row = stored.get(idOf(sample));
    return row && !isSameRecord(row, sample);
  });
  const valid = mismatch < 0 ? samples : samples.slice(0, mismatch);
  const imports = importsOf(valid, stored, timezone);
  try {
    if (imports.length > 0) await write(store, imports);
  } catch {
    // One sample that cannot be stored does not keep out those before it.
    for (const one of imports) await write(store, [one]);
  }
  if (mismatch >= 0) throw new Error('Health sample identity mismatch');
  return imports.length;
}

/** Days without a sample are absent, which is not the same as a day of 0 steps. */
export async function getDailySteps(
  store: Store,
  ownerId: string,
  first: DateKey,
  last: DateKey,
  timeZone: string,
): Promise<Map<DateKey, DailyStepsEntry>> {
  // Samples of the days around may overlap those of the first and the last one.
  const from = startOfZonedDay(addDays(first, -1), timeZone).toISOString();
  const to = endOfZonedDay(addDays(last, 1), timeZone).toISOString();
  const rows = await store.all('health_sample', {
    where: { ownerId, metric: 'steps' },
    between: { column: 'startAt', from, to },
  });
  const zoneOf = (row: HealthSampleRow) => row.timezone || timeZone;
  const days = [...new Set(rows.map(zoneOf))].flatMap((zone) => {
    const lived = rows.filter((row) => zoneOf(row) === zone).map(toSample);
    return aggregateDaily(mergeMeters(lived, zone), 'steps', zone);
  });
  return new Map(
    days
      // Of a day that two zones know, such as that of a flight, the fuller one comes last and stays.
      .sort((one, other) => one.date.localeCompare(other.date) || one.value - other.value)
      .filter(({ date }) => date >= first && date <= last)
      .map((day) => [
        day.date,
        {
          value: day.value,
          sources: day.sources.map(({ displayName }) => displayName),
          skipped: day.skippedCount,
          lastSyncAt: day.lastReceivedAt,
        },
      ]),
  );
}

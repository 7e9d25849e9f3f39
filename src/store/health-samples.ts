import type { HealthSample } from '@/steps/types';
import { aggregateDaily } from './daily-steps';
import { addDays, type DateKey, endOfZonedDay, startOfZonedDay } from './days';
import { readRecord } from './records';
import { storedSettings } from './settings';
import { judgeReading, selectAndroidDailySource } from './step-source-choice';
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
 * Until when an owner's steps were read by the clock of another place, where they belong to the days
 * that were lived there; nothing when the days from `first` on know no other clock.
 */
export async function lastImportInOtherZone(
  store: Store,
  { ownerId, first, timeZone }: { ownerId: string; first: DateKey; timeZone: string },
): Promise<Date | undefined> {
  // A day there may have begun a day earlier.
  const from = startOfZonedDay(addDays(first, -1), timeZone).toISOString();
  const rows = await store.all('health_sample', {
    where: { ownerId, metric: 'steps' },
    between: { column: 'startAt', from, to: new Date().toISOString() },
    columns: ['timezone', 'endAt', 'receivedAt'],
  });
  const ends = rows
    .filter((row) => row.timezone && row.timezone !== timeZone)
    .map(({ endAt, receivedAt }) => Math.min(Date.parse(endAt), Date.parse(receivedAt)));
  return ends.length > 0 ? new Date(Math.max(...ends)) : undefined;
}

/** Stores each record once, in its newest reading; returns how many samples brought news. */
export async function syncHealthSamples(
  store: LockedStore,
  samples: readonly HealthSample[],
  timezone: string,
): Promise<number> {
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
  const [rows, settings] = await Promise.all([
    store.all('health_sample', {
      where: { ownerId, metric: 'steps' },
      between: { column: 'startAt', from, to },
    }),
    readRecord(store, storedSettings),
  ]);
  const choice = settings?.androidStepSourceByOwner?.[ownerId];
  const isChosen = choice === 'phone' || choice === 'health-connect';
  const zoneOf = (row: HealthSampleRow) => row.timezone || timeZone;
  const days = [...new Set(rows.map(zoneOf))].flatMap((zone) => {
    const lived = rows.filter((row) => zoneOf(row) === zone).map(toSample);
    // Without a choice every source counts, and the more trusted one where several do.
    const counted = isChosen ? selectAndroidDailySource(lived, choice, zone) : lived;
    return aggregateDaily(counted, 'steps', zone);
  });
  const totals = new Map<DateKey, DailyStepsEntry>();
  const inOrder = days.sort((one, other) => one.date.localeCompare(other.date));
  for (const { date, value, sources, skippedCount, lastReceivedAt } of inOrder) {
    if (date < first || date > last) continue;
    // The day of a flight has steps from both places.
    const known = totals.get(date);
    const names = sources.map(({ displayName }) => displayName);
    totals.set(date, {
      value: value + (known?.value ?? 0),
      sources: [...new Set([...(known?.sources ?? []), ...names])],
      skipped: skippedCount + (known?.skipped ?? 0),
      lastSyncAt:
        [known?.lastSyncAt, lastReceivedAt]
          .flatMap((at) => at ?? [])
          .sort()
          .at(-1) ?? null,
    });
  }
  return totals;
}

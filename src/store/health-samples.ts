import type { HealthSample } from '@/steps/types';
import { aggregateDaily } from './daily-steps';
import { addDays, type DateKey, endOfZonedDay, startOfZonedDay } from './days';
import { readRecord } from './records';
import { storedSettings } from './settings';
import { chooseImport, selectAndroidDailySource } from './step-source-choice';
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

/**
 * The id format of the first versions, without owner and metric. Two owners' rows could collide.
 */
const legacyIdOf = ({ source, sourceRecordId }: HealthSample) =>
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

/** Keeps the count of a recording that was restarted, as a separate record of the same day. */
function asOwnRecord(row: HealthSampleRow): HealthSampleRow {
  const part = { ...row, sourceRecordId: `${row.sourceRecordId} until ${row.endAt}` };
  return { ...part, id: rowId(part) };
}

type Import = { rows: HealthSampleRow[]; legacyId?: string };

/**
 * The rows to write for the samples. Also updates `stored`, for later samples of the same record.
 */
function importsOf(
  samples: readonly HealthSample[],
  stored: Map<string, HealthSampleRow>,
  timezone: string,
): Import[] {
  const imports: Import[] = [];
  for (const sample of samples) {
    const incoming = toRow(sample, timezone);
    const current = stored.get(incoming.id);
    const found = stored.get(legacyIdOf(sample));
    const legacy = found && isSameRecord(found, sample) ? found : undefined;
    const known = legacy && !(current && current.revision >= legacy.revision) ? legacy : current;
    const action = known ? chooseImport(known, sample) : 'replace';
    if (action === 'skip' && !legacy) continue;

    const row = known && action === 'skip' ? { ...known, id: incoming.id } : incoming;
    const before = known && action === 'append' ? [asOwnRecord(known)] : [];
    stored.set(row.id, row);
    if (legacy) stored.delete(legacy.id);
    imports.push({ rows: [...before, row], legacyId: legacy?.id });
  }
  return imports;
}

function write(store: LockedStore, imports: readonly Import[]): Promise<void> {
  const legacyIds = imports.flatMap(({ legacyId }) => legacyId ?? []);
  const moved: Change[] =
    legacyIds.length > 0 ? [{ from: 'health_sample', where: { id: legacyIds } }] : [];
  return store.change([
    { into: 'health_sample', rows: imports.flatMap(({ rows }) => rows) },
    ...moved,
  ]);
}

/**
 * The latest time covered by steps that were imported in another time zone; those belong to the
 * days of that zone. Undefined if all imports since `first` were made in `timeZone`.
 */
export async function lastImportInOtherZone(
  store: Store,
  { ownerId, first, timeZone }: { ownerId: string; first: DateKey; timeZone: string },
): Promise<Date | undefined> {
  // The same day can start a day earlier in another zone.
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

/** Stores the newest revision of each record. Returns how many samples changed the record. */
export async function syncHealthSamples(
  store: LockedStore,
  samples: readonly HealthSample[],
  timezone: string,
): Promise<number> {
  if (samples.length === 0) return 0;
  const ids = samples.flatMap((sample) => [idOf(sample), legacyIdOf(sample)]);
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
    // Written one by one, so that the samples before the failing one are kept.
    for (const one of imports) await write(store, [one]);
  }
  if (mismatch >= 0) throw new Error('Health sample identity mismatch');
  return imports.length;
}

/** Step totals by day. Days without samples are absent, as opposed to days with 0 steps. */
export async function getDailySteps(
  store: Store,
  ownerId: string,
  first: DateKey,
  last: DateKey,
  timeZone: string,
): Promise<Map<DateKey, DailyStepsEntry>> {
  // Samples of adjacent days can overlap the first and the last day.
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
    const samples = rows.filter((row) => zoneOf(row) === zone).map(toSample);
    // Without a chosen source all are used, and overlaps are resolved by priority.
    const counted = isChosen ? selectAndroidDailySource(samples, choice, zone) : samples;
    return aggregateDaily(counted, 'steps', zone);
  });
  const totals = new Map<DateKey, DailyStepsEntry>();
  const inOrder = days.sort((one, other) => one.date.localeCompare(other.date));
  for (const { date, value, sources, skippedCount, lastReceivedAt } of inOrder) {
    if (date < first || date > last) continue;
    // On a travel day, the totals of both time zones add up.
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

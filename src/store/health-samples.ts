import type { HealthSample } from '@/steps/types';
import { aggregateDaily, byStart } from './daily-steps';
import { addDays, type DateKey, dateKeyOf, endOfZonedDay, startOfZonedDay } from './days';
import { readRecord } from './records';
import { storedSettings } from './settings';
import { selectAndroidDailySource } from './step-source-choice';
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

/** An unchanged count is no news, although a later reading of it has a higher revision. */
const isNews = (sample: HealthSample, known: HealthSampleRow) =>
  sample.revision > known.revision &&
  (sample.value !== known.value || sample.deletedAtSource === true);

type Import = { row: HealthSampleRow; legacyId?: string };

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
    const isKnown = known !== undefined && !isNews(sample, known);
    if (isKnown && !legacy) continue;

    const row = isKnown ? { ...known, id: incoming.id } : incoming;
    stored.set(row.id, row);
    if (legacy) stored.delete(legacy.id);
    imports.push({ row, legacyId: legacy?.id });
  }
  return imports;
}

function write(store: LockedStore, imports: readonly Import[]): Promise<void> {
  const legacyIds = imports.flatMap(({ legacyId }) => legacyId ?? []);
  const moved: Change[] =
    legacyIds.length > 0 ? [{ from: 'health_sample', where: { id: legacyIds } }] : [];
  return store.change([{ into: 'health_sample', rows: imports.map(({ row }) => row) }, ...moved]);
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

/** Moves a row to the same local time in another zone, so that its steps keep their day. */
function atLocalTime(row: HealthSampleRow, timeZone: string): HealthSampleRow {
  if (row.timezone === timeZone) return row;
  const day = dateKeyOf(new Date(row.startAt), row.timezone);
  const shift =
    startOfZonedDay(day, timeZone).getTime() - startOfZonedDay(day, row.timezone).getTime();
  const moved = (at: string) => new Date(Date.parse(at) + shift).toISOString();
  return { ...row, startAt: moved(row.startAt), endAt: moved(row.endAt) };
}

/**
 * Of a day that was read in two time zones, the larger total counts. Earlier versions read the rest of
 * the day in the second zone: that part begins later, and adds up until the whole day is read again.
 */
function withoutRepeated(rows: readonly HealthSampleRow[]): HealthSampleRow[] {
  const inOrder = [...rows].sort((one, other) => byStart(one, other) || other.value - one.value);
  const totals = new Map<string, HealthSampleRow>();
  return inOrder.filter((row) => {
    const total = totals.get(row.sourceId);
    const isRepeated =
      row.startAt === total?.startAt ||
      (total && row.endAt <= total.endAt && row.receivedAt < total.receivedAt);
    if (!isRepeated) totals.set(row.sourceId, row);
    return !isRepeated;
  });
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
  const samples = withoutRepeated(rows.map((row) => atLocalTime(row, timeZone))).map(toSample);
  const choice = settings?.androidStepSourceByOwner?.[ownerId];
  const isChosen = choice === 'phone' || choice === 'health-connect';
  // Without a chosen source all are used, and overlaps are resolved by priority.
  const counted = isChosen ? selectAndroidDailySource(samples, choice, timeZone) : samples;
  return new Map(
    aggregateDaily(counted, 'steps', timeZone)
      .filter(({ date }) => date >= first && date <= last)
      .map(({ date, value, sources, skippedCount, lastReceivedAt }) => [
        date,
        {
          value,
          sources: sources.map(({ displayName }) => displayName),
          skipped: skippedCount,
          lastSyncAt: lastReceivedAt,
        },
      ]),
  );
}

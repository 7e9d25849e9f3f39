import type { TableIndex, TableSpec } from './table';
import { foodFavorite, foodFavoriteFolder, foodUsage, mealTemplate } from './tables/food-library';
import { feedEvent, groupInfo, groupMember, shareGrant, standingRevision } from './tables/groups';
import { cigaretteEntry, smokeFreeDay, supplement, supplementLog } from './tables/habits';
import { labDocument, labResult } from './tables/labs';
import { beverageEntry, meal, mealItem } from './tables/meals';
import {
  dayPlan,
  habitLog,
  healthSample,
  manualActivity,
  sessionStep,
  workoutSession,
} from './tables/movement';
import { bodyMeasurement, goalVersion, personalInstruction, profile } from './tables/person';
import { nightSound, sleepEntry, sleepNight, sleepRecording } from './tables/sleep';
import { aiJob, appMeta, outboxOperation, tombstone } from './tables/upkeep';

/** Noted in each database and read by nobody: what a database lacks is found by looking. */
export const SCHEMA_VERSION = 6;

/** The order of tables is part of the stored format. */
export const TABLES = [
  profile,
  personalInstruction,
  groupMember,
  groupInfo,
  dayPlan,
  habitLog,
  healthSample,
  manualActivity,
  workoutSession,
  sessionStep,
  meal,
  mealItem,
  beverageEntry,
  supplement,
  supplementLog,
  sleepEntry,
  bodyMeasurement,
  labDocument,
  labResult,
  goalVersion,
  standingRevision,
  feedEvent,
  shareGrant,
  outboxOperation,
  tombstone,
  aiJob,
  foodFavorite,
  mealTemplate,
  foodUsage,
  foodFavoriteFolder,
  cigaretteEntry,
  smokeFreeDay,
  sleepNight,
  nightSound,
  sleepRecording,
  appMeta,
] as const;

const SPECS: ReadonlyMap<string, TableSpec> = new Map(TABLES.map((table) => [table.name, table]));

export function tableSpec(name: string): TableSpec {
  const spec = SPECS.get(name);
  if (!spec) throw new RangeError(`טבלה לא מוגדרת: ${name}`);
  return spec;
}

/** The columns of each table that exists, by its name; indexes have none. */
type Made = ReadonlyMap<string, readonly string[]>;

/** What a database still lacks. A table's indexes come last: they may be about later columns. */
export function buildDdl(made: Made = new Map()): string[] {
  const isMissing = ({ name }: TableIndex) => !made.has(name);
  return TABLES.flatMap((table) => {
    const columns = made.get(table.name);
    return [
      ...(columns ? laterColumns(table, columns) : [creation(table)]),
      ...table.indexes.filter(isMissing).map(indexOf(table, 'INDEX')),
      ...table.unique.filter(isMissing).map(indexOf(table, 'UNIQUE INDEX')),
    ];
  });
}

function creation({ name, columns, primaryKey }: TableSpec): string {
  const lines = Object.entries(columns).map(
    ([column, type]) => `  "${column}" ${type}${column === primaryKey ? ' PRIMARY KEY' : ''}`,
  );
  return `CREATE TABLE IF NOT EXISTS "${name}" (\n${lines.join(',\n')}\n);`;
}

function laterColumns({ name, columns }: TableSpec, made: readonly string[]): string[] {
  return Object.entries(columns)
    .filter(([column]) => !made.includes(column))
    .map(([column, type]) => `ALTER TABLE "${name}" ADD COLUMN "${column}" ${type};`);
}

const indexOf =
  (table: TableSpec, kind: string) =>
  ({ name, columns }: TableIndex) =>
    `CREATE ${kind} IF NOT EXISTS "${name}" ON "${table.name}" (${columns.map((column) => `"${column}"`).join(', ')});`;

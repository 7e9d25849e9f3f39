/*
 * Gathers the table specifications of the application into one ordered list and derives everything
 * else from it: the row types, the lookup by table name and the SQL that creates or completes a
 * database. Control goes from a description of the existing schema through buildDdl, which picks
 * full creation or added columns per table and then appends the missing indexes. Nothing here runs
 * a statement; callers get strings. A table missing from TABLES has no row type, no lookup and no
 * SQL.
 */
import type { RowOf, TableIndex, TableSpec } from './table';
import * as application from './tables/application';
import * as dayPlans from './tables/day-plans';
import * as drinks from './tables/drinks';
import * as groups from './tables/groups';
import * as labs from './tables/labs';
import * as meals from './tables/meals';
import * as profile from './tables/profile';
import * as sleep from './tables/sleep';
import * as smoking from './tables/smoking';
import * as steps from './tables/steps';
import * as supplements from './tables/supplements';
import * as weight from './tables/weight';
import * as workouts from './tables/workouts';

/**
 * Stored in each database for information. Upgrades compare the actual tables and columns instead.
 */
export const SCHEMA_VERSION = 6;

/** In order of creation, and of deletion when an owner is purged. */
export const TABLES = [
  profile.profile,
  profile.personalInstruction,
  groups.groupMember,
  groups.groupInfo,
  dayPlans.dayPlan,
  dayPlans.habitLog,
  steps.healthSample,
  workouts.manualActivity,
  workouts.workoutSession,
  workouts.sessionStep,
  meals.meal,
  meals.mealItem,
  drinks.beverageEntry,
  supplements.supplement,
  supplements.supplementLog,
  sleep.sleepEntry,
  weight.bodyMeasurement,
  labs.labDocument,
  labs.labResult,
  profile.goalVersion,
  groups.standingRevision,
  groups.feedEvent,
  groups.shareGrant,
  application.outboxOperation,
  application.tombstone,
  application.aiJob,
  meals.foodFavorite,
  meals.mealTemplate,
  meals.foodUsage,
  meals.foodFavoriteFolder,
  smoking.cigaretteEntry,
  smoking.smokeFreeDay,
  sleep.sleepNight,
  sleep.nightSound,
  sleep.sleepRecording,
  application.appMeta,
];

/**
 * Relies on TABLES having no type annotation. Declared as TableSpec[], the list would lose the
 * individual names and columns, and TableRows could no longer tell the tables apart.
 */
type AnyTable = (typeof TABLES)[number];

/** Row types by table name. SQLite itself allows null in every column. */
export type TableRows = { [Table in AnyTable as Table['name']]: RowOf<Table> };

export type TableName = keyof TableRows;

const SPECS: ReadonlyMap<string, TableSpec> = new Map(TABLES.map((table) => [table.name, table]));

/**
 * Fails on an unknown name instead of returning undefined, since a plain string gets past the
 * compiler.
 */
export function tableSpec(name: string): TableSpec {
  const spec = SPECS.get(name);
  if (!spec) throw new RangeError(`טבלה לא מוגדרת: ${name}`);
  return spec;
}

/** Columns by table name. Indexes are listed as well, without columns. */
type ExistingSchema = ReadonlyMap<string, readonly string[]>;

/**
 * The statements that complete a schema. Indexes follow their table's columns, which they may need.
 */
export function buildDdl(existing: ExistingSchema = new Map()): string[] {
  // Works because the map holds index names beside table names; an index counts as present by its
  // name alone, so changing its columns under the same name creates nothing.
  const isMissing = ({ name }: TableIndex) => !existing.has(name);
  return TABLES.flatMap((table) => {
    const columns = existing.get(table.name);
    return [
      ...(columns ? addedColumns(table, columns) : [creation(table)]),
      ...table.indexes.filter(isMissing).map(indexOf(table, 'INDEX')),
      ...table.unique.filter(isMissing).map(indexOf(table, 'UNIQUE INDEX')),
    ];
  });
}

/**
 * Written with one column per line, indented by two spaces; the upgrade test cuts columns out of
 * this text and depends on that layout.
 */
function creation({ name, columns, primaryKey }: TableSpec): string {
  const lines = Object.entries(columns).map(
    ([column, type]) => `  "${column}" ${type}${column === primaryKey ? ' PRIMARY KEY' : ''}`,
  );
  return `CREATE TABLE IF NOT EXISTS "${name}" (\n${lines.join(',\n')}\n);`;
}

/**
 * Compares names only: a changed type or a dropped column yields no statement. SQLite has no IF
 * NOT EXISTS for added columns, so running the same statement twice fails. Existing rows read null
 * in the new column.
 */
function addedColumns({ name, columns }: TableSpec, existing: readonly string[]): string[] {
  return Object.entries(columns)
    .filter(([column]) => !existing.includes(column))
    .map(([column, type]) => `ALTER TABLE "${name}" ADD COLUMN "${column}" ${type};`);
}

/**
 * Takes the table first and the index second, so that the result can be passed to map. Column
 * order is kept: ownerId and sampledAt end up as ("ownerId", "sampledAt").
 */
const indexOf =
  (table: TableSpec, kind: string) =>
  ({ name, columns }: TableIndex) =>
    `CREATE ${kind} IF NOT EXISTS "${name}" ON "${table.name}" (${columns.map((column) => `"${column}"`).join(', ')});`;

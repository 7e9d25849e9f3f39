import type { SqlRow, SqlValue, Statement } from '@/platform/database/types';
import { ownerMetaKeys } from './keys';
import { OWNED_ROWS } from './owned-rows';
import { encodeRow, sqlValue } from './row-codec';
import type { TableName } from './schema';
import { tableSpec } from './schema';
import type { TableSpec } from './table';
import type { Change, Filter, QueryOptions, WritableRow } from './types';

/** SQLite's limit for one statement. */
const MAX_PARAMETERS = 32_766;

/** Checks the name, since SQLite treats an unknown column in double quotes as a string literal. */
export function quotedColumn(spec: TableSpec, column: string): string {
  if (!(column in spec.columns)) throw new RangeError(`עמודה לא מוגדרת: ${spec.name}.${column}`);
  return `"${column}"`;
}

export function selection<T extends TableName>(
  spec: TableSpec,
  { where = {}, between }: Pick<QueryOptions<T>, 'where' | 'between'>,
): Statement {
  const conditions: string[] = [];
  const params: SqlValue[] = [];
  for (const [column, value] of Object.entries(where)) {
    const values = [value].flat().map(sqlValue);
    conditions.push(`${quotedColumn(spec, column)} IN (${values.map(() => '?').join(', ')})`);
    params.push(...values);
  }
  if (between) {
    conditions.push(`${quotedColumn(spec, between.column)} BETWEEN ? AND ?`);
    params.push(between.from, between.to);
  }
  const condition = conditions.length > 0 ? ` WHERE ${conditions.join(' AND ')}` : '';
  return { text: `FROM "${spec.name}"${condition}`, params };
}

export function deletion<T extends TableName>(table: T, where: Filter<T>): Statement[] {
  if (Object.keys(where).length === 0) return [];
  const { text, params } = selection(tableSpec(table), { where });
  return [{ text: `DELETE ${text}`, params }];
}

export function insertions<T extends TableName>(
  table: T,
  rows: readonly WritableRow<T>[],
): Statement[] {
  const spec = tableSpec(table);
  const encoded = rows.map((row) => encodeRow(spec, row));
  const rowsAtOnce = Math.floor(MAX_PARAMETERS / Object.keys(spec.columns).length);
  const statements: Statement[] = [];
  for (let start = 0; start < encoded.length; start += rowsAtOnce) {
    statements.push(insertion(spec, encoded.slice(start, start + rowsAtOnce)));
  }
  return statements;
}

function insertion(spec: TableSpec, rows: readonly SqlRow[]): Statement {
  const columns = Object.keys(spec.columns);
  const places = `(${columns.map(() => '?').join(', ')})`;
  return {
    text: `INSERT OR REPLACE INTO "${spec.name}" (${columns.map((name) => `"${name}"`).join(', ')}) VALUES ${rows.map(() => places).join(', ')}`,
    params: rows.flatMap((row) => Object.values(row)),
  };
}

/** Where an owner's rows and records are, as `FROM … WHERE …`. */
export function ownedSelections(ownerId: string): Statement[] {
  const keys = ownerMetaKeys(ownerId);
  return [
    ...OWNED_ROWS.map(({ table, column, parent }) => ({
      text: parent
        ? `FROM "${table}" WHERE "${column}" IN (SELECT "id" FROM "${parent}" WHERE "ownerId" = ?)`
        : `FROM "${table}" WHERE "${column}" = ?`,
      params: [ownerId],
    })),
    { text: `FROM "app_meta" WHERE "key" IN (${keys.map(() => '?').join(', ')})`, params: keys },
  ];
}

export function statementsOf(change: Change): Statement[] {
  if ('into' in change) return insertions(change.into, change.rows);
  if ('from' in change) return deletion(change.from, change.where);
  return ownedSelections(change.allOf).map(({ text, params }) => ({
    text: `DELETE ${text}`,
    params,
  }));
}

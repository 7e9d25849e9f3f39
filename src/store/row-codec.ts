import type { SqlRow, SqlValue } from '@/platform/database/types';
import type { TableName, TableRows } from './schema';
import type { TableSpec } from './table';
import type { WritableRow } from './types';

/** Booleans are stored as 0 and 1. */
export function sqlValue(value: unknown): SqlValue {
  if (value === undefined || value === null) return null;
  return typeof value === 'boolean' ? Number(value) : (value as SqlValue);
}

/** The stored form of a row: all columns in order. Unknown properties are dropped. */
export function encodeRow<T extends TableName>(spec: TableSpec, row: WritableRow<T>): SqlRow {
  const given: Record<string, unknown> = row;
  const stored: SqlRow = {};
  for (const column of Object.keys(spec.columns)) {
    const value = given[column] ?? null;
    const isJson = value !== null && spec.json.includes(column);
    stored[column] = sqlValue(isJson ? JSON.stringify(value) : value);
  }
  return stored;
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

/** Decodes a stored row, or some of its columns, into a new object. */
export function decodeRow<T extends TableName>(
  spec: TableSpec,
  stored: SqlRow,
  columns: readonly string[] = Object.keys(spec.columns),
): TableRows[T] {
  const row: Record<string, unknown> = {};
  for (const column of columns) {
    const value = stored[column] ?? null;
    const isJson = typeof value === 'string' && spec.json.includes(column);
    row[column] = isJson ? parsed(value) : value;
  }
  return row as TableRows[T];
}

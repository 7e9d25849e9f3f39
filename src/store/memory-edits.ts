/*
 * Turns changes to the store into edits of in-memory tables. `editsOf` translates each `Change`
 * into one or more `Edit` objects, which do nothing until the caller runs their `apply` on a
 * table's rows, in the given order. Rows are held encoded, keyed by their primary key as a string,
 * and `apply` modifies the map it is given.
 */
import type { SqlRow, SqlValue } from '@/platform/database/types';
import { ownerMetaKeys } from './keys';
import { OWNED_ROWS } from './owned-rows';
import { encodeRow, sqlValue } from './row-codec';
import type { TableName } from './schema';
import { tableSpec } from './schema';
import type { Change, WritableRow } from './types';

export type Rows = Map<string, SqlRow>;
type Test = (row: SqlRow) => boolean;
/** An edit of one table. `of` returns the current rows of other tables. */
export type Edit = {
  table: TableName;
  apply: (rows: Rows, of: (table: TableName) => Rows) => void;
};

/**
 * Every column has to match, and a list means any of its values: `{ mealId: ['a', 'b'] }` finds
 * the items of both meals. A null column never matches, not even a null filter. An empty list
 * matches nothing, but an empty filter matches every row.
 */
export function matching(where: object): Test {
  const wanted = Object.entries(where).map(
    ([column, value]) => [column, new Set([value].flat().map(sqlValue))] as const,
  );
  return (row) =>
    wanted.every(([column, values]) => {
      const value = row[column] ?? null;
      return value !== null && values.has(value);
    });
}

/** An empty filter matches no rows, so that nothing is removed by accident. */
export function rowsToRemove(where: object): Test {
  return Object.keys(where).length > 0 ? matching(where) : () => false;
}

export function upsertEdit<T extends TableName>(table: T, rows: readonly WritableRow<T>[]): Edit {
  const spec = tableSpec(table);
  const encoded = rows.map((row) => encodeRow(spec, row));
  return {
    table,
    apply: (stored) => {
      // Replaces the whole row under its key, so of two rows with one key the later stays.
      for (const row of encoded) stored.set(String(row[spec.primaryKey]), row);
    },
  };
}

export function removalEdit(table: TableName, goes: Test): Edit {
  return {
    table,
    apply: (stored) => {
      // A Map allows entries to be deleted while it is being iterated.
      for (const [key, row] of stored) if (goes(row)) stored.delete(key);
    },
  };
}

/** Child rows are removed first, while their parents can still be looked up. */
function ownerRemovalEdits(ownerId: string): Edit[] {
  const metaKeys = new Set<SqlValue | undefined>(ownerMetaKeys(ownerId));
  const owned = OWNED_ROWS.map(
    ({ table, column, parent }): Edit => ({
      table,
      apply: (rows, of) => {
        const parents = parent ? [...of(parent).values()] : [];
        // For a child table these are the ids of the owner's parent rows, such as the meals whose
        // items have to go; otherwise just the owner's id.
        const keys = new Set(
          parent
            ? parents.filter((row) => row.ownerId === ownerId).map((row) => row.id)
            : [ownerId],
        );
        removalEdit(table, (row) => keys.has(row[column])).apply(rows, of);
      },
    }),
  );
  return [...owned, removalEdit('app_meta', (row) => metaKeys.has(row.key))];
}

export function editsOf(change: Change): Edit[] {
  if ('allOf' in change) return ownerRemovalEdits(change.allOf);
  if ('into' in change) return [upsertEdit(change.into, change.rows)];
  return [removalEdit(change.from, rowsToRemove(change.where))];
}

import { MemoryStore } from '@/store/memory-store';
import type { TableName } from '@/store/schema';
import { SqliteStore } from '@/store/sqlite-store';
import type { Change, Store, StoreWrites, WritableRow } from '@/store/types';
import { openTestDatabase } from './database';

export type TestRow<T extends TableName> = {
  [Column in keyof WritableRow<T>]?: WritableRow<T>[Column] | null;
};
export type TestChange =
  | { [T in TableName]: { into: T; rows: readonly TestRow<T>[] } }[TableName]
  | Exclude<Change, { into: TableName }>;

/** A store whose writes need no lock, and accept partial rows. */
export type TestStore = Store &
  Omit<StoreWrites, 'upsert' | 'upsertMany' | 'change'> & {
    upsert<T extends TableName>(table: T, row: TestRow<T>): Promise<void>;
    upsertMany<T extends TableName>(table: T, rows: readonly TestRow<T>[]): Promise<void>;
    change(changes: readonly TestChange[]): Promise<void>;
  };

async function opened(store: Store & StoreWrites): Promise<TestStore> {
  await store.init();
  return store;
}

export const emptyStore = () => opened(new SqliteStore({ open: async () => openTestDatabase() }));

/** Both implementations, for `describe.each`. */
export const stores = [
  { backend: 'SQLite', emptyStore },
  { backend: 'memory', emptyStore: () => opened(new MemoryStore()) },
];

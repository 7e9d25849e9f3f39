import { MemoryStore } from '@/store/memory-store';
import type { TableName } from '@/store/rows';
import { SqliteStore } from '@/store/sqlite-store';
import type { Change, Store, WritableRow } from '@/store/types';
import { openTestDatabase } from './database';

/** Tests say of a row only what they are about; the rest is stored as null. */
export type TestRow<T extends TableName> = {
  [Column in keyof WritableRow<T>]?: WritableRow<T>[Column] | null;
};
type TestChange =
  | { [T in TableName]: { into: T; rows: readonly TestRow<T>[] } }[TableName]
  | Extract<Change, { from: TableName }>;

export type TestStore = Omit<Store, 'upsert' | 'upsertMany' | 'change'> & {
  upsert<T extends TableName>(table: T, row: TestRow<T>): Promise<void>;
  upsertMany<T extends TableName>(table: T, rows: readonly TestRow<T>[]): Promise<void>;
  change(changes: readonly TestChange[]): Promise<void>;
};

async function opened(store: Store): Promise<TestStore> {
  await store.init();
  return store;
}

/** For `describe.each`: what the repository promises holds in both. */
export const stores = [
  {
    backend: 'SQLite',
    emptyStore: () => opened(new SqliteStore({ open: async () => openTestDatabase() })),
  },
  { backend: 'memory', emptyStore: () => opened(new MemoryStore()) },
];

import type { z } from 'zod';
import type { OwnerRecordKey, RecordKey } from './keys';
import { withWorkoutOwnerLock } from './owner-lock';
import type { Change, Store } from './types';

/** Most records are stored as JSON, a few as plain text. */
type Format = 'json' | 'text';

type StoredRecord<Value> = {
  key: RecordKey;
  schema: z.ZodType<Value>;
  format: Format;
  /** Whose lock guards changes. */
  ownerId: string;
};

/** The lock of records that are shared by all owners. */
const SHARED = '';

/** A record of the whole application, such as the settings. */
export function sharedRecord<Value>(key: RecordKey, schema: z.ZodType<Value>): StoredRecord<Value> {
  return { key, schema, format: 'json', ownerId: SHARED };
}

/** A record that each owner has: `const sleepAlarms = ownerRecord(sleepAlarmsKey, schema)`. */
export function ownerRecord<Value>(
  keyOf: OwnerRecordKey,
  schema: z.ZodType<Value>,
  format: Format = 'json',
) {
  return (ownerId: string): StoredRecord<Value> => ({
    key: keyOf(ownerId),
    schema,
    format,
    ownerId,
  });
}

function decoded<Value>({ schema, format }: StoredRecord<Value>, text?: string): Value | null {
  if (!text) return null;
  try {
    return schema.parse(format === 'json' ? JSON.parse(text) : text);
  } catch {
    return null;
  }
}

const encoded = <Value>({ format }: StoredRecord<Value>, value: Value) =>
  format === 'json' ? JSON.stringify(value) : String(value);

const readText = async <Value>(store: Store, { key }: StoredRecord<Value>) =>
  (await store.get('app_meta', key))?.value;

/** Null if the record is missing or invalid. */
export async function readRecord<Value>(
  store: Store,
  record: StoredRecord<Value>,
): Promise<Value | null> {
  return decoded(record, await readText(store, record));
}

/** The change that writes a record, for use in one transaction with others. Null removes it. */
export function recordChange<Value>(record: StoredRecord<Value>, value: Value | null): Change {
  const { key } = record;
  if (value === null) return { from: 'app_meta', where: { key } };
  const updatedAt = new Date().toISOString();
  return { into: 'app_meta', rows: [{ key, value: encoded(record, value), updatedAt }] };
}

/**
 * Reads and writes a record under its lock. Returning null removes it; an unchanged value is not
 * written.
 */
export function changeRecord<Value>(
  store: Store,
  record: StoredRecord<Value>,
  transform: (current: Value | null) => Value | null | Promise<Value | null>,
): Promise<Value | null> {
  return withWorkoutOwnerLock(store, record.ownerId, async (store) => {
    const text = await readText(store, record);
    const value = await transform(decoded(record, text));
    const isChanged = value === null ? text !== undefined : encoded(record, value) !== text;
    if (isChanged) await store.change([recordChange(record, value)]);
    return value;
  });
}

import type { z } from 'zod';
import type { OwnerRecordKey, RecordKey } from './keys';
import { withWorkoutOwnerLock } from './owner-lock';
import type { Change, Store } from './types';

/** Most records are JSON; a few are a plain text. */
type Format = 'json' | 'text';

type StoredRecord<Value> = {
  key: RecordKey;
  schema: z.ZodType<Value>;
  format: Format;
  /** In whose turn it changes. */
  ownerId: string;
};

/** Whose turn it is when a record belongs to the whole application. */
const NOBODY = '';

export function sharedRecord<Value>(
  key: RecordKey,
  schema: z.ZodType<Value>,
  format: Format = 'json',
): StoredRecord<Value> {
  return { key, schema, format, ownerId: NOBODY };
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

/** Null when there is none, or none that can be read. */
export async function readRecord<Value>(
  store: Store,
  record: StoredRecord<Value>,
): Promise<Value | null> {
  return decoded(record, await readText(store, record));
}

/** The record as one of several changes that are written together; null removes it. */
export function recordChange<Value>(record: StoredRecord<Value>, value: Value | null): Change {
  const { key } = record;
  if (value === null) return { from: 'app_meta', where: { key } };
  const updatedAt = new Date().toISOString();
  return { into: 'app_meta', rows: [{ key, value: encoded(record, value), updatedAt }] };
}

/**
 * What a record becomes may follow from what it is: nothing comes between the two. Null removes it;
 * what is as before is not written again.
 */
export function changeRecord<Value>(
  store: Store,
  record: StoredRecord<Value>,
  transform: (current: Value | null) => Value | null | Promise<Value | null>,
): Promise<Value | null> {
  return withWorkoutOwnerLock(store, record.ownerId, async (store) => {
    const text = await readText(store, record);
    const value = await transform(decoded(record, text));
    const isNews = value === null ? text !== undefined : encoded(record, value) !== text;
    if (isNews) await store.change([recordChange(record, value)]);
    return value;
  });
}

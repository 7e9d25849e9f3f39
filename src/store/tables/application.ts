import type { OperationState } from '../enums';
import type { RecordKey } from '../keys';
import { flag, integer, json, type RowOf, table, text, textOf } from '../table';

/** The key-value table: settings and small JSON records under fixed or per-owner keys. */
export const appMeta = table('app_meta', {
  key: textOf<RecordKey>(),
  value: text,
  updatedAt: text,
});

/** A change that waits to be sent to the server. Nothing sends it yet. */
export const outboxOperation = table('outbox_operation', {
  id: text,
  ownerId: text,
  kind: text,
  payload: json<unknown>(),
  contentHash: text,
  localTime: text,
  utcTime: text,
  timezone: text,
  state: textOf<OperationState>(),
  attempts: integer,
  lastError: text.orNull,
  baseRevision: integer.orNull,
  createdAt: text,
  updatedAt: text,
}).index('idx_outbox_owner_state', 'ownerId', 'state');
export type OutboxOperation = RowOf<typeof outboxOperation>;

/** A marker that an entity was deleted. */
export const tombstone = table('tombstone', {
  id: text,
  entityId: text,
  entityType: text,
  ownerId: text,
  deletedAt: text,
  revision: integer,
});
export type TombstoneRow = RowOf<typeof tombstone>;

/** An AI job. Reserved: no feature writes it. */
export const aiJob = table('ai_job', {
  id: text,
  ownerId: text,
  kind: text,
  state: text,
  inputRef: text.orNull,
  resultRef: text.orNull,
  provider: text.orNull,
  model: text.orNull,
  promptVersion: text.orNull,
  error: text.orNull,
  createdAt: text,
  finishedAt: text.orNull,
  isDemo: flag,
});

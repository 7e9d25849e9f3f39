import type { HealthMetric, SourceKind } from '@/steps/types';
import { flag, integer, type RowOf, real, table, text, textOf } from '../table';

/** One reading imported from a step source; one row per owner, metric, source and source record. */
export const healthSample = table('health_sample', {
  id: text,
  ownerId: text,
  metric: textOf<HealthMetric>(),
  sourceRecordId: text,
  sourceId: text,
  sourceKind: textOf<SourceKind>(),
  sourceName: text,
  sourceVersion: text.orNull,
  startAt: text,
  endAt: text,
  value: real,
  unit: text,
  receivedAt: text,
  timezone: text,
  revision: integer,
  deletedAtSource: flag,
  provenance: text.orNull,
})
  .index('idx_sample_owner_metric', 'ownerId', 'metric', 'startAt')
  .uniqueIndex('uq_sample_source', 'ownerId', 'metric', 'sourceId', 'sourceRecordId');
export type HealthSampleRow = RowOf<typeof healthSample>;

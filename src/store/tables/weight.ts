/*
 * Declares one table that holds body measurements of several kinds, told apart by the kind column.
 */
import { integer, type RowOf, real, table, text } from '../table';

/** One body measurement (weight among them). */
export const bodyMeasurement = table('body_measurement', {
  id: text,
  ownerId: text,
  kind: text,
  value: real,
  unit: text,
  measuredAt: text,
  note: text.orNull,
  revision: integer,
}).index('idx_body_owner', 'ownerId', 'kind', 'measuredAt');
/**
 * unit is stored per row, so compare values only after checking it.
 */
export type BodyMeasurementRow = RowOf<typeof bodyMeasurement>;
